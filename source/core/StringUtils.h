#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace StringUtils {

std::string getNumberDot(double number);  // a whole number, grouped as the device's language does it: 1,234

// Vietnamese letters without their marks, so that a search typed without them finds a song. All others stay as they are.
std::string ConvertStringToUnUnicode(std::string_view text);
std::string convertToUnSign3(std::string_view text);  // every letter without its marks, in whatever language

std::string FoldCase(std::string_view text);  // in small letters, the same on every device

std::string_view Trim(std::string_view text);  // without what is blank before and after it

bool EmailValidate(std::string_view text);

std::vector<std::string> Split(std::string_view text, char separator);  // empty parts count, an empty text has none
std::string Join(const std::vector<std::string>& parts, std::string_view separator);

std::optional<float> Number(const std::string& text);  // infinity and the like are none

}  // namespace StringUtils
