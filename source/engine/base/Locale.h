#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// What players read, UTF-8 throughout: numbers as their language writes them, words in English. Numbers in files go through
// Numbers.h instead.
namespace Locale {

void Set(const std::string& name);                                    // "de_DE"; the device's own until somebody sets one
std::string Group(int64_t number);                                    // 1234567 as 1,234,567
std::string Decimal(double number, int leastDigits, int mostDigits);  // without grouping; half away from zero
std::string DecimalSeparator();
std::string Upper(std::string_view text);
std::string FoldAccents(std::string_view text);  // "Élan" as "Elan"
int Units(std::string_view text);                // length in 16-bit units
std::string FirstUnits(std::string_view text, int count);

}  // namespace Locale
