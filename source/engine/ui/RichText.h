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

// A text without its tags, letter by letter. Tags are <color=#RRGGBB>, <b>, <i> and their ends; any other < is plain text.
struct RichText {
  std::u32string letters;
  std::vector<TextStyle> styles;  // one per letter
  std::vector<int> units;         // number of UTF-16 units before each letter
};

RichText ReadRichText(std::string_view text);
std::string StripTags(std::string_view text);
std::string EscapeTags(std::string_view text);  // makes tags appear as plain text
