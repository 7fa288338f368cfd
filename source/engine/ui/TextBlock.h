#pragma once

#include <string_view>
#include <vector>

#include "engine/ui/GlyphCache.h"
#include "engine/ui/RichText.h"

// A text laid out once by the font, ready to be broken into lines of any width. Lengths are in multiples of the font size.
class TextBlock {
 public:
  TextBlock() = default;
  explicit TextBlock(std::string_view richText);

  struct Letter {
    uint32_t glyph;
    char32_t character;
    float advance;
    glm::vec2 offset;
    TextStyle style;
    int unit;  // number of UTF-16 units before this letter
  };
  const std::vector<Letter>& Content() const { return letters; }

  struct Line {
    size_t begin, end;  // range of the line's letters in Content()
    float width;
  };
  std::vector<Line> Lines(float room) const;  // `room` is the width of a line; 0: only line breaks end a line
  float LongestWord() const { return longestWord; }

 private:
  size_t EndOfLine(size_t begin, float room) const;
  float Width(size_t begin, size_t end) const;  // without trailing spaces

  std::vector<Letter> letters;
  float longestWord = 0;
};
