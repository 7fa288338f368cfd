#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace StringUtils {

std::string getNumberDot(double number);  // rounded, with digits grouped as in the device's language: 1,234

// Removes the accents of Vietnamese letters, so that a search without them finds a song. Other letters stay as they are.
std::string ConvertStringToUnUnicode(std::string_view text);
std::string convertToUnSign3(std::string_view text);  // removes the accents of all languages

std::string FoldCase(std::string_view text);  // returns the text in lower case, whatever the device's language

std::string_view Trim(std::string_view text);  // removes spaces, tabs and line breaks at both ends

bool EmailValidate(std::string_view text);

std::vector<std::string> Split(std::string_view text, char separator);  // "a,,b" has three parts, "" has none
std::string Join(const std::vector<std::string>& parts, std::string_view separator);

std::optional<float> ParseFloat(const std::string& text);  // nullopt if the text isn't a number below a million

}  // namespace StringUtils
