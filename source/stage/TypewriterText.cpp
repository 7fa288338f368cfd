#include "stage/TypewriterText.h"

Tween TypewriterText::Type(Text& label, const std::string& words) {
  Show(label, words);
  label.shownUnits = 0;
  Tween typing = TweenFloat(
      label, [] { return 0.0f; }, [&label](float shown) { label.shownUnits = static_cast<int>(shown); },
      static_cast<float>(Length(label.Plain())), static_cast<float>(Length(words)) * SECONDS_PER_CHARACTER);
  typing.SetEase(Ease::LINEAR);
  return typing;
}

void TypewriterText::Show(Text& label, const std::string& words) {
  KillTweens(label);
  label.text = words;
  label.shownUnits = -1;
}

// Counts a character of four bytes as two, because it takes two code units in UTF-16.
int TypewriterText::Length(std::string_view text) {
  int length = 0;
  for (const char letter : text) {
    const auto byte = static_cast<unsigned char>(letter);
    const bool continuesLetter = (byte & 0xC0) == 0x80;
    length += continuesLetter ? 0 : byte >= 0xF0 ? 2 : 1;
  }
  return length;
}
