#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Decides how large its element is, or where the element's children lie. All of them are asked once a frame before drawing,
// innermost first, and again as long as one of them changes something.
class Arranger : public Component {
 public:
  virtual void Arrange() = 0;

  void OnEnable() override;

 protected:
  void Resize(SceneObject& element, glm::vec2 extent);
  void Move(SceneObject& element, glm::vec2 lowerLeft);  // of its rectangle, from its parent's pivot

 private:
  friend class Canvases;
  friend void Arrange(const std::vector<Ref<Arranger>>& arrangers);
  bool hasChanged = false;
  bool isListed = false;  // among those that Canvases asks
};

void Arrange(const std::vector<Ref<Arranger>>& arrangers);  // innermost first
void UpdateLayout(SceneObject& tree);                       // at once, for code that needs the result

// Places the active children of its element, in sibling order, and can make the element as large as they need.
class Layout : public Arranger {
 public:
  glm::vec4 padding{0};  // left, bottom, right, top
  glm::vec2 align{0.5f};
  bool fitsWidth = false, fitsHeight = false;  // the element takes the size of its content

  void Arrange() final;
  static void Describe(Type<Layout>& type);

 protected:
  virtual glm::vec2 Place(const std::vector<SceneObject*>& children) = 0;  // says how much room they take
  glm::vec2 Room() const;                                                  // for them, without the padding
  glm::vec2 Corner(glm::vec2 content) const;                               // the lower left one of a content of that size
};

// Side by side, or one below the other.
class Stack : public Layout {
 public:
  float spacing = 0;
  bool isVertical = false;
  bool stretches = false;  // children fill the other direction, unless the element takes its size from them
  bool keepsEnd = false;   // where there are too many, the first stick out, and the last are seen

  static void Describe(Type<Stack>& type);

 protected:
  glm::vec2 Place(const std::vector<SceneObject*>& children) override;
};

// Rows from the top, all children of one size.
class Grid : public Layout {
 public:
  glm::vec2 cell{100}, spacing{0};
  int columns = 0;  // 0: as many as fit

  static void Describe(Type<Grid>& type);

 protected:
  glm::vec2 Place(const std::vector<SceneObject*>& children) override;
};

// Tells a layout how much room this element gets (-1: its own size), or to leave it alone.
class LayoutElement : public Component {
 public:
  glm::vec2 preferred{-1};
  bool isIgnored = false;

  static void Describe(Type<LayoutElement>& type);
};

// Takes the size of its own text or picture. A picture that gives only one side keeps its shape.
class FitContent : public Arranger {
 public:
  bool width = true, height = true;

  void Arrange() override;
  static void Describe(Type<FitContent>& type);
};
