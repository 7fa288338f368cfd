#include "engine/base/Numbers.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <cstdlib>
#include <limits>

namespace {

template <class Number>
std::string Shortest(Number value) {
  const bool isWhole = std::abs(value) < Number(1e15) && std::trunc(value) == value;
  return isWhole ? fmt::to_string(static_cast<int64_t>(value)) : fmt::to_string(value);
}

}  // namespace

std::string NumberToText(double value) { return Shortest(value); }
std::string NumberToText(float value) { return Shortest(value); }

int ClampToInt(double value) {
  if (std::isnan(value)) return 0;
  constexpr double LEAST = std::numeric_limits<int>::min(), MOST = std::numeric_limits<int>::max();
  return static_cast<int>(std::clamp(value, LEAST, MOST));
}

std::optional<double> ParseNumber(std::string_view text) {
  constexpr std::string_view SPACES = " \t\r\n";
  const size_t start = text.find_first_not_of(SPACES);
  if (start == text.npos) return std::nullopt;
  text = text.substr(start, text.find_last_not_of(SPACES) + 1 - start);
  if (text.starts_with('+')) text.remove_prefix(1);
  if (text.find_first_not_of("0123456789+-.eE") != text.npos) return std::nullopt;  // strtod would accept "inf" and "0x1"
  const std::string digits(text);
  char* end = nullptr;
  const double value = std::strtod(digits.c_str(), &end);  // not every standard library has from_chars for double
  if (digits.empty() || *end != '\0' || !std::isfinite(value)) return std::nullopt;
  return value;
}
