#include "engine/ui/RichText.h"

#include <unicode/utf8.h>

namespace {

// The tags that are open at one point of the text.
class OpenTags {
 public:
  // Applies the tag at the start of the text, and returns the tag's length. 0: the text doesn't start with a tag.
  size_t Take(std::string_view text) {
    for (const auto& [tag, apply] : TAGS) {
      if (!text.starts_with(tag)) continue;
      (this->*apply)();
      return tag.size();
    }
    return TakeColor(text);
  }

  TextStyle Style() const { return {colors.empty() ? std::nullopt : std::optional(colors.back()), bold > 0, italic > 0}; }

 private:
  struct Tag {
    std::string_view text;
    void (OpenTags::*apply)();
  };
  static const Tag TAGS[5];

  size_t TakeColor(std::string_view text) {
    static constexpr std::string_view BEGIN = "<color=#";
    const size_t end = text.starts_with(BEGIN) ? text.find('>') : text.npos;
    const auto color = end == text.npos ? std::nullopt : Color::FromHex(text.substr(BEGIN.size(), end - BEGIN.size()));
    if (!color) return 0;
    colors.push_back(*color);
    return end + 1;
  }
  void BeginBold() { ++bold; }
  void EndBold() { bold -= bold > 0; }
  void BeginItalic() { ++italic; }
  void EndItalic() { italic -= italic > 0; }
  void EndColor() {
    if (!colors.empty()) colors.pop_back();
  }

  std::vector<Color> colors;
  int bold = 0, italic = 0;
};

const OpenTags::Tag OpenTags::TAGS[5] = {{"<b>", &OpenTags::BeginBold},
                                         {"</b>", &OpenTags::EndBold},
                                         {"<i>", &OpenTags::BeginItalic},
                                         {"</i>", &OpenTags::EndItalic},
                                         {"</color>", &OpenTags::EndColor}};

// Calls `visit` for each letter, with its bytes and the tags that are open at that point.
template <class Visit>
void VisitLetters(std::string_view text, const Visit& visit) {
  OpenTags open;
  const int length = static_cast<int>(text.size());
  for (int at = 0; at < length;) {
    if (text[static_cast<size_t>(at)] == '<')
      if (const size_t tag = open.Take(text.substr(static_cast<size_t>(at)))) {
        at += static_cast<int>(tag);
        continue;
      }
    const int begin = at;
    UChar32 letter = 0;
    U8_NEXT_OR_FFFD(text.data(), at, length, letter);
    visit(static_cast<char32_t>(letter), text.substr(static_cast<size_t>(begin), static_cast<size_t>(at - begin)), open);
  }
}

}  // namespace

RichText ReadRichText(std::string_view text) {
  RichText rich;
  int units = 0;
  VisitLetters(text, [&](char32_t letter, std::string_view, const OpenTags& open) {
    rich.letters.push_back(letter);
    rich.styles.push_back(open.Style());
    rich.units.push_back(units);
    units += letter > 0xFFFF ? 2 : 1;
  });
  return rich;
}

std::string EscapeTags(std::string_view text) {
  static constexpr std::string_view WORD_JOINER = "\u2060";  // invisible; after a <, it keeps the < from starting a tag
  std::string written;
  for (const char byte : text) {
    written += byte;
    if (byte == '<') written += WORD_JOINER;
  }
  return written;
}

std::string StripTags(std::string_view text) {
  std::string plain;
  VisitLetters(text, [&](char32_t, std::string_view bytes, const OpenTags&) { plain += bytes; });
  return plain;
}
