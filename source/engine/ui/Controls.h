#pragma once

#include "engine/scene/Callbacks.h"
#include "engine/ui/Graphic.h"

// An element that answers a finger. The finger that came down on it is its finger until it is lifted, or until something
// around it takes the finger's movement for itself. Points are pixels of the screen.
class Touchable : public Component {
 public:
  bool interactable = true;

  virtual void OnPointerDown(glm::vec2) {}
  virtual void OnPointerMove(glm::vec2) {}
  virtual void OnPointerUp(glm::vec2) {}
  virtual void OnClick() {}  // down and up on it, without having scrolled away

  virtual bool TakesDrag(glm::vec2) const { return false; }  // a finger that came down in it and went this way
  virtual bool OnWheel(glm::vec2) { return false; }          // a mouse's wheel above it turned so many notches; true: mine
  virtual bool CatchesFingers() const { return false; }      // so that nothing inside of it is pressed now

  void OnWake() override;
  static void Describe(Type<Touchable>& type);
};

// Calls what data and code have bound to it. While pressed it sinks, and its graphic is tinted.
class Button : public Touchable {
 public:
  struct Colors {
    Color normal, highlighted, pressed{0.85f, 0.85f, 0.85f, 1}, selected, disabled{0.6f, 0.6f, 0.6f, 0.7f};
    float multiplier = 1, fade = 0.05f;
    bool operator==(const Colors&) const = default;
    static void Describe(Type<Colors>& type);
  };

  Callbacks onClick;
  Colors colors;         // `highlighted` and `selected` are never seen: fingers don't hover, and nothing is selected
  Ref<Graphic> graphic;  // what is tinted; none: the first on its own object
  float sink = 4;        // canvas units

  void Click();  // as a finger would, for scripts and keys; does nothing when not interactable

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

// On or off. `mark` is shown while it is on.
class CheckBox : public Touchable {
 public:
  bool isOn = false;
  Ref<SceneObject> mark;
  Callbacks onChange;  // its argument is the new state

  void Set(bool on);  // tells onChange when it changes something
  void SetSilently(bool on);

  void OnEnable() override { SetSilently(isOn); }
  void OnClick() override { Set(!isOn); }
  static void Describe(Type<CheckBox>& type);
};

// A value between two ends, shown by a filled image or a knob and set by dragging. Where nobody may drag it, it is a bar.
// Upright, its most is above.
class Slider : public Touchable {
 public:
  float least = 0, most = 1, value = 0;
  bool wholeNumbers = false;
  bool isVertical = false;
  Ref<Image> fill;
  Ref<SceneObject> knob;  // a child
  Callbacks onChange;     // its argument is the new value

  void Set(float newValue);  // tells onChange when it changes something
  void SetSilently(float newValue);

  void OnPointerDown(glm::vec2 point) override { SetAt(point); }
  void OnPointerMove(glm::vec2 point) override { SetAt(point); }
  bool TakesDrag(glm::vec2) const override { return interactable; }
  void OnLateUpdate() override;
  static void Describe(Type<Slider>& type);

 private:
  void SetAt(glm::vec2 point);
};

// A window onto a larger content, moved by dragging; it swings back from beyond its ends. What lies outside is cut off.
class ScrollView : public Touchable {
 public:
  Ref<SceneObject> content;
  bool horizontal = false, vertical = true;
  Callbacks onScroll;  // at most once a frame, and only when it has moved
  // Images over its upper or left end and over the other one. Each is seen as far as there is more behind it.
  Ref<Image> startShade, endShade;

  glm::vec2 Position() const;  // 0 to 1 on each axis; vertical 1 is the top
  void SetPosition(glm::vec2 position);
  void StopMovement() { velocity = rolling = glm::vec2(0); }

  void OnWake() override;
  void OnStart() override;
  void OnPointerDown(glm::vec2 point) override;
  void OnPointerMove(glm::vec2 point) override;
  void OnPointerUp(glm::vec2) override { isHeld = false; }
  bool TakesDrag(glm::vec2 way) const override;
  bool OnWheel(glm::vec2 notches) override;
  bool CatchesFingers() const override;
  void OnLateUpdate() override;
  static void Describe(Type<ScrollView>& type);

 protected:
  float Scrolled() const;         // how much of the content is above the window
  void ScrollTo(float scrolled);  // as far as its ends allow

 private:
  // Where the content's lower left corner is, and the ends between which it may be; all from its parent's pivot.
  struct Place {
    glm::vec2 now, least, most;
    glm::vec2 Beyond() const { return now - glm::clamp(now, least, most); }
  };
  Place Measure() const;
  void MoveContent(glm::vec2 way);
  void Swing(float seconds);
  void ShadeEnds() const;

  glm::vec2 last{0};      // where the finger was, in its own coordinates
  glm::vec2 dragged{0};   // since the frame before
  glm::vec2 velocity{0};  // in canvas units a second
  glm::vec2 rolling{0};   // what the wheel still asks for
  glm::vec2 told{0};
  bool isHeld = false;
  bool isSwinging = false;
};
