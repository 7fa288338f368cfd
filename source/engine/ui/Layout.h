#pragma once

#include "engine/scene/SceneObject.h"

// Places the active children of its element, in sibling order, and can make the element as large as they need.
// Layouts are brought up to date once a frame before drawing, innermost first; UpdateLayout does it at once.
class Layout : public Component {
 public:
  glm::vec4 padding{0};  // left, bottom, right, top
  glm::vec2 align{0.5f};
  bool fitsWidth = false, fitsHeight = false;  // the element takes the size of its content

  virtual glm::vec2 Arrange() = 0;  // places the children and says how much room they take, padding included
};

// Side by side, or one below the other.
class Stack : public Layout {
 public:
  float spacing = 0;
  bool isVertical = false;
  bool stretches = false;  // children fill the other direction

  glm::vec2 Arrange() override;
  static void Describe(Type<Stack>& type);
};

class Grid : public Layout {
 public:
  glm::vec2 cell{100}, spacing{0};
  int columns = 0;  // 0: as many as fit

  glm::vec2 Arrange() override;
  static void Describe(Type<Grid>& type);
};

// Tells a layout how much room this element wants (-1: its own size), or to leave it alone.
class LayoutElement : public Component {
 public:
  glm::vec2 preferred{-1};
  bool isIgnored = false;

  static void Describe(Type<LayoutElement>& type);
};

// Takes the size of its own text or picture.
class FitContent : public Component {
 public:
  bool width = true, height = true;

  static void Describe(Type<FitContent>& type);
};

void UpdateLayout(SceneObject& tree);
