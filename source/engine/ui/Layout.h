#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Base class of components that resize their element or place its children. All of them run before each frame is drawn,
// innermost first, and are repeated until nothing changes.
class Arranger : public Component {
 public:
  virtual void Arrange() = 0;

  void OnEnable() override;

 protected:
  void Resize(SceneObject& element, glm::vec2 extent);
  void Move(SceneObject& element, glm::vec2 lowerLeft);  // `lowerLeft` is relative to the parent's pivot

 private:
  friend class Canvases;
  friend void Arrange(const std::vector<Ref<Arranger>>& arrangers);
  bool hasChanged = false;
  bool isListed = false;  // in Canvases::arrangers
};

void Arrange(const std::vector<Ref<Arranger>>& arrangers);  // `arrangers` must be sorted, innermost first
void UpdateLayout(SceneObject& tree);                       // arranges the tree at once, instead of before the next frame

// Places the active children of its element, in sibling order, and can resize the element to fit them.
class Layout : public Arranger {
 public:
  glm::vec4 padding{0};  // left, bottom, right, top
  glm::vec2 align{0.5f};
  bool fitsWidth = false, fitsHeight = false;  // true: the element becomes as wide or high as its content

  void Arrange() final;
  static void Describe(Type<Layout>& type);

 protected:
  // Places the children, and returns their total size.
  virtual glm::vec2 Place(const std::vector<SceneObject*>& children) = 0;
  glm::vec2 Room() const;                     // size of the area for the children: the element without its padding
  glm::vec2 Corner(glm::vec2 content) const;  // returns where the lower left corner of content of this size goes
};

// Places its children side by side, or one below the other.
class Stack : public Layout {
 public:
  float spacing = 0;
  bool isVertical = false;
  // Makes all children of a column as wide as the column, or all children of a row as high as the row. Has no effect in a
  // column with fitsWidth or a row with fitsHeight.
  bool stretches = false;
  bool keepsEnd = false;  // if the children don't fit, the first ones stick out, and the last stay visible

  static void Describe(Type<Stack>& type);

 protected:
  glm::vec2 Place(const std::vector<SceneObject*>& children) override;
};

// Places its children in rows from the top, and gives them all the same size.
class Grid : public Layout {
 public:
  glm::vec2 cell{100}, spacing{0};
  int columns = 0;  // 0: as many as fit

  static void Describe(Type<Grid>& type);

 protected:
  glm::vec2 Place(const std::vector<SceneObject*>& children) override;
};

// Sets the size that a Stack gives to this element (-1: it keeps its size), or makes all layouts ignore the element.
class LayoutElement : public Component {
 public:
  glm::vec2 preferred{-1};
  bool isIgnored = false;

  static void Describe(Type<LayoutElement>& type);
};

// Resizes its element to fit its text or picture. If only the width or the height is fitted, a picture keeps its
// proportions.
class FitContent : public Arranger {
 public:
  bool width = true, height = true;

  void Arrange() override;
  static void Describe(Type<FitContent>& type);
};
