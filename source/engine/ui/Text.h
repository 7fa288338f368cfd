#pragma once

#include <string>

#include "engine/draw/DrawList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextBlock.h"

// A text in its element, or in the world. `<color=#RRGGBB>`, `<b>` and `<i>` with their ends are tags; every other `<` is a
// character. Fingers go through it to what lies beneath, unless it is a button itself.
class Text : public Graphic {
 public:
  std::string text;
  float size = 32;        // of the letters, in canvas units
  float leastSize = 0;    // above 0: shrinks down to this so that the text fits
  glm::vec2 align{0.5f};  // 0 left or bottom, 1 right or top
  bool wraps = true;
  float lineHeight = 1.15f;  // from line to line, as a part of the size
  Color outline = Color::CLEAR;
  float outlineWidth = 0;
  int shownUnits = -1;  // how many characters (16-bit units, without tags) are seen; -1: all
  int order = 0;        // only where it lies on no canvas

  Text() { takesTouches = false; }

  glm::vec2 Measure(float width = 0) const;  // of the whole text when laid out in that width; 0: without an end
  std::string Plain() const;                 // without its tags

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<Text>& type);

 private:
  // All that decides what the text looks like. While it stays the same, the shapes of the frame before are used again.
  struct Look {
    int block;  // grows with each new text
    float size, leastSize;
    glm::vec2 align;
    bool wraps;
    float lineHeight;
    Color color, outline;
    float outlineWidth;
    int shownUnits;
    glm::vec2 corner, room;  // of the element, in canvas units
    float unit;              // a canvas unit in the element's own coordinates
    int pixels;              // that the letters were drawn with
    int edition;
    bool operator==(const Look&) const = default;
  };
  struct Shapes {
    int page;
    std::vector<DrawVertex> vertices;
  };

  const TextBlock& Block() const;
  float FittingSize(glm::vec2 room) const;
  int ChoosePixels(const DrawList& list, const glm::mat4& toWorld, float unit);
  void Build();
  void AddLine(const TextBlock::Line& line, glm::vec2 begin, bool isOutline);
  void AddLetter(const TextBlock::Letter& letter, glm::vec2 place, bool isOutline);

  mutable TextBlock block;
  mutable std::string blockText;
  mutable int blockNumber = 0;
  Look look{};
  float letterSize = 0;  // what `size` has shrunk to
  float pixelsBefore = 0;
  std::vector<Shapes> shapes;
};
