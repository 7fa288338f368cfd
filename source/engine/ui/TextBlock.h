#pragma once

#include <string_view>
#include <vector>

#include "engine/ui/Letters.h"
#include "engine/ui/RichText.h"

// A text that the font has set once, ready to be broken into lines of any width. Lengths are parts of the text's size.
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
    int unit;  // how many 16-bit units of the text come before it
  };
  const std::vector<Letter>& Content() const { return letters; }

  struct Line {
    size_t begin, end;  // of its letters
    float width;
  };
  std::vector<Line> Lines(float room) const;  // 0: lines end only where the text says so
  float LongestWord() const { return longestWord; }

 private:
  size_t EndOfLine(size_t begin, float room) const;
  float Width(size_t begin, size_t end) const;  // without the spaces at the end

  std::vector<Letter> letters;
  float longestWord = 0;
};
