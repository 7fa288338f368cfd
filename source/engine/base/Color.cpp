#include "engine/base/Color.h"

#include <fmt/format.h>

#include <algorithm>
#include <charconv>
#include <cmath>

std::optional<Color> Color::FromHex(std::string_view text) {
  if (text.starts_with('#')) text.remove_prefix(1);
  if (text.size() != 6 && text.size() != 8) return std::nullopt;
  uint32_t bits = 0;
  const auto [end, error] = std::from_chars(text.data(), text.data() + text.size(), bits, 16);
  if (error != std::errc() || end != text.data() + text.size()) return std::nullopt;
  if (text.size() == 6) bits = bits << 8 | 0xff;
  const auto part = [bits](int shift) { return static_cast<float>(bits >> shift & 0xff) / 255; };
  return Color{part(24), part(16), part(8), part(0)};
}

std::string Color::ToHex() const {
  const auto byte = [](float part) { return std::lround(std::clamp(part, 0.0f, 1.0f) * 255); };
  const std::string text = fmt::format("#{:02X}{:02X}{:02X}", byte(r), byte(g), byte(b));
  return byte(a) == 255 ? text : text + fmt::format("{:02X}", byte(a));
}
