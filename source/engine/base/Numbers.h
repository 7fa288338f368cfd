#pragma once

#include <optional>
#include <string>
#include <string_view>

// Numbers in files and between programs: always with a point, whatever the device's language. What a person reads on the
// screen goes through Locale.
std::string WriteNumber(double value);  // the shortest text that reads back as the same number: 0.1, 350, 1e+20
std::string WriteNumber(float value);
std::optional<double> ReadNumber(std::string_view text);  // the whole text, spaces around it allowed

int ToWhole(double value);  // towards zero; beyond the ends of an int it is the end, and no number is 0
