#pragma once

#include <string>
#include <string_view>

#include "engine/motion/Tween.h"
#include "engine/ui/Text.h"

// Types out a text letter by letter, as if it were spoken. Rich text tags are applied, not typed.
class TypewriterText {
 public:
  static constexpr float SECONDS_PER_CHARACTER = 0.05f;

  static Tween Type(Text& label, const std::string& words);  // types a text, and stops typing the label's previous one
  static void Show(Text& label, const std::string& words);   // shows the whole text immediately
  static int Length(std::string_view text);                  // number of UTF-16 code units
};
