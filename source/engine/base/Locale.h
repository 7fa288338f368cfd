#pragma once

#include <cstdint>
#include <string>
#include <string_view>

// Text for players, in UTF-8. Numbers follow the player's language; words are English. For numbers in files, see Numbers.h.
namespace Locale {

void Set(const std::string& name);        // such as "de_DE"; by default the device's locale
std::string GroupDigits(int64_t number);  // 1234567 becomes 1,234,567
// No thousands separators; halves round away from zero.
std::string FormatDecimal(double number, int leastDigits, int mostDigits);
std::string DecimalSeparator();
std::string Upper(std::string_view text);
std::string FoldAccents(std::string_view text);  // "Élan" becomes "Elan"
int Utf16Length(std::string_view text);          // length in UTF-16 units
std::string Utf16Prefix(std::string_view text, int count);

}  // namespace Locale
