#pragma once

#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Color.h"

struct TextStyle {
  std::optional<Color> color;
  bool isBold = false, isItalic = false;
};

// A text without its tags, letter by letter. Tags are <color=#RRGGBB>, <b> and <i> with their ends; every other < is a
// character like any other.
struct RichText {
  std::u32string letters;
  std::vector<TextStyle> styles;  // one a letter
  std::vector<int> units;         // how many 16-bit units come before each letter
};

RichText ReadRichText(std::string_view text);
std::string WithoutTags(std::string_view text);
std::string AsWritten(std::string_view text);  // for a text from elsewhere inside of one with tags: it has none itself
