#pragma once

#include "engine/scene/Callbacks.h"
#include "engine/ui/Graphic.h"

// An element that reacts to touches. It follows one finger at a time, until the finger is lifted or an element around it,
// such as a scroll view, takes over the drag. OnPointerDown, OnPointerMove and OnPointerUp get the finger's position in
// screen pixels.
class Touchable : public Component {
 public:
  bool interactable = true;

  virtual void OnPointerDown(glm::vec2) {}
  virtual void OnPointerMove(glm::vec2) {}
  virtual void OnPointerUp(glm::vec2) {}
  virtual void OnClick() {}  // called when a finger presses and releases the element without scrolling

  virtual bool TakesDrag(glm::vec2) const { return false; }  // whether this element takes over drags in this direction
  // Called with the notches by which the mouse wheel has turned. Returns true if the element uses them.
  virtual bool OnWheel(glm::vec2) { return false; }
  // True while new touches go to this element instead of the controls inside it, for example while a scroll view is moving.
  virtual bool InterceptsTouches() const { return false; }

  void OnWake() override;
  static void Describe(Type<Touchable>& type);
};

// A button. A click calls the callbacks that the scene file and code have added. While pressed, the button sinks, and its
// graphic is tinted.
class Button : public Touchable {
 public:
  struct Colors {
    Color normal, highlighted, pressed{0.85f, 0.85f, 0.85f, 1}, selected, disabled{0.6f, 0.6f, 0.6f, 0.7f};
    float multiplier = 1, fade = 0.05f;
    bool operator==(const Colors&) const = default;
    static void Describe(Type<Colors>& type);
  };

  Callbacks onClick;
  Colors colors;         // `highlighted` and `selected` are read from scene files, but never used
  Ref<Graphic> graphic;  // the graphic to tint; null: the first one on the button's own object
  float sink = 4;        // how far the button sinks while pressed, in canvas units

  void Click();  // clicks the button from code, for example for a key; ignored if it is hidden or not interactable

  void OnPointerDown(glm::vec2 point) override;
  void OnPointerUp(glm::vec2 point) override;
  void OnClick() override { Click(); }
  void OnEnable() override;
  void OnUpdate() override;
  static void Describe(Type<Button>& type);

 private:
  void SetPressed(bool pressed);
  Color WantedTint() const;

  bool isPressed = false;
};

// A switch that is on or off. `mark` is shown while the switch is on.
class CheckBox : public Touchable {
 public:
  bool isOn = false;
  Ref<SceneObject> mark;
  Callbacks onChange;  // called with the new state

  void Set(bool on);  // calls onChange if the state changes
  void SetWithoutCallback(bool on);

  void OnEnable() override { SetWithoutCallback(isOn); }
  void OnClick() override { Set(!isOn); }
  static void Describe(Type<CheckBox>& type);
};

// A value within a range, shown by a filled image or a knob, and changed by dragging. A slider that isn't interactable
// serves as a progress bar. A vertical slider has its greatest value at the top.
class Slider : public Touchable {
 public:
  float least = 0, most = 1, value = 0;
  bool wholeNumbers = false;
  bool isVertical = false;
  Ref<Image> fill;
  Ref<SceneObject> knob;  // a child of this object
  Callbacks onChange;     // called with the new value

  void Set(float newValue);  // calls onChange if the value changes
  void SetWithoutCallback(float newValue);

  void OnPointerDown(glm::vec2 point) override { SetAt(point); }
  void OnPointerMove(glm::vec2 point) override { SetAt(point); }
  bool TakesDrag(glm::vec2) const override { return interactable; }
  void OnLateUpdate() override;
  static void Describe(Type<Slider>& type);

 private:
  void SetAt(glm::vec2 point);
};

// A clipped view of larger content, which is scrolled by dragging. Content that is dragged beyond its end springs back.
class ScrollView : public Touchable {
 public:
  Ref<SceneObject> content;
  bool horizontal = false, vertical = true;
  Callbacks onScroll;  // called at most once a frame, and only when the content has moved
  // Images at the top and bottom edge of the view, or at the left and right edge if it only scrolls sideways. Each fades in
  // as more content is hidden beyond its edge.
  Ref<Image> startShade, endShade;

  glm::vec2 Position() const;  // how far the view is scrolled, 0 to 1 on each axis; y is 1 at the top
  void SetPosition(glm::vec2 position);
  void StopMovement() { velocity = rolling = glm::vec2(0); }

  void OnWake() override;
  void OnStart() override;
  void OnPointerDown(glm::vec2 point) override;
  void OnPointerMove(glm::vec2 point) override;
  void OnPointerUp(glm::vec2) override { isHeld = false; }
  bool TakesDrag(glm::vec2 way) const override;
  bool OnWheel(glm::vec2 notches) override;
  bool InterceptsTouches() const override;
  void OnLateUpdate() override;
  static void Describe(Type<ScrollView>& type);

 protected:
  float Scrolled() const;         // height of the content above the visible part
  void ScrollTo(float scrolled);  // stops at the ends of the content

 private:
  // The position of the content's lower left corner, relative to its parent's pivot: now, and at both ends of the scrolling
  // range.
  struct Place {
    glm::vec2 now, least, most;
    glm::vec2 Beyond() const { return now - glm::clamp(now, least, most); }
  };
  Place Measure() const;
  void MoveContent(glm::vec2 way);
  void Swing(float seconds);
  void ShadeEnds() const;

  glm::vec2 last{0};              // the finger's last position, in the element's coordinates
  glm::vec2 dragged{0};           // how far the finger has moved the content since the last frame
  glm::vec2 velocity{0};          // in canvas units per second
  glm::vec2 rolling{0};           // distance that is left to scroll after a turn of the mouse wheel
  glm::vec2 reportedPosition{0};  // Position() when onScroll was last called
  bool isHeld = false;
  bool isSwinging = false;
};
