#include "engine/ui/TextBlock.h"

#include <algorithm>

#include "engine/Engine.h"

static constexpr float BOLD_ADVANCE = 1.0f / 24;
static constexpr float ROUNDING = 0.001f;  // tolerance, so that a text fits into the width that was measured for it

TextBlock::TextBlock(std::string_view richText) {
  const RichText rich = ReadRichText(richText);
  std::u32string printable = rich.letters;
  for (char32_t& letter : printable)
    if (letter < U' ') letter = U' ';
  float word = 0;
  for (const GlyphCache::Shaped& shaped : engine->glyphs.Shape(printable)) {
    const char32_t character = rich.letters[shaped.letter];
    const TextStyle& style = rich.styles[shaped.letter];
    const float advance = character == U'\n' ? 0 : shaped.advance + (style.isBold ? BOLD_ADVANCE : 0);
    letters.push_back({shaped.glyph, character, advance, shaped.offset, style, rich.units[shaped.letter]});
    word = printable[shaped.letter] == U' ' ? 0 : word + advance;
    longestWord = std::max(longestWord, word);
  }
}

std::vector<TextBlock::Line> TextBlock::Lines(float room) const {
  std::vector<Line> lines;
  for (size_t begin = 0;;) {
    const size_t end = EndOfLine(begin, room);
    lines.push_back({begin, end, Width(begin, end)});
    if (end == letters.size()) return lines;
    begin = end;
    if (letters[begin].character == U'\n')
      ++begin;
    else
      while (begin < letters.size() && letters[begin].character == U' ') ++begin;
  }
}

size_t TextBlock::EndOfLine(size_t begin, float room) const {
  size_t lastSpace = begin;
  float width = 0;
  for (size_t i = begin; i < letters.size(); ++i) {
    const Letter& letter = letters[i];
    if (letter.character == U'\n') return i;
    if (letter.character == U' ')
      lastSpace = i;
    else if (room > 0 && i > begin && width + letter.advance > room + ROUNDING)
      return lastSpace > begin ? lastSpace : i;
    width += letter.advance;
  }
  return letters.size();
}

float TextBlock::Width(size_t begin, size_t end) const {
  while (end > begin && letters[end - 1].character == U' ') --end;
  float width = 0;
  for (size_t i = begin; i < end; ++i) width += letters[i].advance;
  return width;
}
