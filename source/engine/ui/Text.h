#pragma once

#include <string>

#include "engine/draw/DrawList.h"
#include "engine/ui/Graphic.h"
#include "engine/ui/TextBlock.h"

// A text on a canvas or in the world. `<color=#RRGGBB>`, `<b>`, `<i>` and their ends are tags; any other `<` is an ordinary
// character. Touches pass through the text to what lies beneath, unless the text's object is a button.
class Text : public Graphic {
 public:
  std::string text;
  float size = 32;        // font size, in canvas units
  float leastSize = 0;    // the text may shrink to this size to fit; 0: it never shrinks
  glm::vec2 align{0.5f};  // 0 left or bottom, 1 right or top
  bool wraps = true;
  float lineHeight = 1.15f;  // distance between two lines, relative to the size of the letters
  Color outline = Color::CLEAR;
  float outlineWidth = 0;
  int shownUnits = -1;  // how many characters (UTF-16 units, without tags) are visible; -1: all
  int order = 0;        // a text with a higher order is in front; on a canvas, only within that canvas

  Text() { takesTouches = false; }

  glm::vec2 Measure(float width = 0) const;  // size of the whole text, wrapped at this width; 0: not wrapped
  std::string Plain() const;                 // the text without its tags

  void OnDraw(DrawList& list, const glm::mat4& toWorld) override;
  static void Describe(Type<Text>& type);

 private:
  // Everything that the look of the text depends on. While none of this changes, the shapes of the previous frame are
  // reused.
  struct Look {
    int block;  // copy of `blockNumber`, which grows each time `text` changes
    float size, leastSize;
    glm::vec2 align;
    bool wraps;
    float lineHeight;
    Color color, outline;
    float outlineWidth;
    int shownUnits;
    glm::vec2 corner, room;  // lower left corner and size of the element, in canvas units
    float unit;              // length of a canvas unit in the element's local coordinates
    int pixels;              // size at which the letters are rendered
    int version;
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
  float letterSize = 0;  // `size`, or less if the text had to shrink to fit
  float pixelsBefore = 0;
  std::vector<Shapes> shapes;
};
