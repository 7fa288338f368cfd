#pragma once

#include <optional>
#include <string>
#include <string_view>

// Red, green, blue and alpha from 0 to 1; values above 1 are allowed, for glow. In JSON files: "#RRGGBB" or "#RRGGBBAA".
struct Color {
  float r = 1, g = 1, b = 1, a = 1;

  static const Color WHITE, BLACK, CLEAR;

  static std::optional<Color> FromHex(std::string_view text);  // with or without #
  std::string ToHex() const;                                   // "#RRGGBB", or "#RRGGBBAA" if it isn't opaque
  Color WithAlpha(float alpha) const { return {r, g, b, alpha}; }

  friend Color operator*(const Color& x, const Color& y) { return {x.r * y.r, x.g * y.g, x.b * y.b, x.a * y.a}; }
  friend bool operator==(const Color&, const Color&) = default;
};

inline constexpr Color Color::WHITE = {1, 1, 1, 1};
inline constexpr Color Color::BLACK = {0, 0, 0, 1};
inline constexpr Color Color::CLEAR = {1, 1, 1, 0};
