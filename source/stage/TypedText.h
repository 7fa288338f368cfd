#pragma once

#include <string>
#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"

// Words that appear letter by letter, as if somebody spoke them. Tags take effect as a whole.
class TypedText {
 public:
  static constexpr float SECONDS_PER_CHARACTER = 0.05f;

  static Tween Type(Text& label, const std::string& words);  // whatever was being typed there is given up
  static void Show(Text& label, const std::string& words);   // all at once
  static int Length(std::string_view text);                  // in characters of 16 bits, as authors' tools count them
};
