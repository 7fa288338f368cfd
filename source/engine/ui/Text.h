#pragma once

#include <string>

#include "engine/ui/Graphic.h"

// A text in its element, or in the world. `<color=#RRGGBB>`, `<b>` and `<i>` with their ends are tags; every other `<` is a
// character.
class Text : public Graphic {
 public:
  std::string text;
  float size = 32;        // canvas units from line to line, about
  float leastSize = 0;    // above 0: shrinks down to this so that the text fits
  glm::vec2 align{0.5f};  // 0 left or bottom, 1 right or top
  bool wraps = true;
  float lineHeight = 1.15f;
  Color outline = Color::CLEAR;
  float outlineWidth = 0;
  int shownUnits = -1;  // how many characters (16-bit units, without tags) are seen; -1: all
  int order = 0;        // only where it lies on no canvas

  glm::vec2 Measure(float width = 0) const;  // of the whole text when laid out in that width; 0: without an end
  std::string Plain() const;                 // without its tags

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<Text>& type);
};
