#pragma once

#include <optional>
#include <string>
#include <string_view>

// Converts numbers for files and other programs: always with a decimal point, whatever the device's language. For numbers on
// the screen, see Locale.
std::string NumberToText(double value);  // the shortest text that reads back as the same number: 0.1, 350, 1e+20
std::string NumberToText(float value);
std::optional<double> ParseNumber(std::string_view text);  // empty if the text isn't a number; ignores spaces around it

int ClampToInt(double value);  // rounded towards zero and clamped to the range of an int; NaN gives 0
