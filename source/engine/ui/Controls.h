#pragma once

#include <string>

#include "engine/scene/Callbacks.h"
#include "engine/ui/Graphic.h"

// An element that answers a finger. The finger that came down on it is its finger until it is lifted.
class Touchable : public Component {
 public:
  bool interactable = true;

  virtual void OnPointerDown(glm::vec2) {}  // screen points
  virtual void OnPointerMove(glm::vec2) {}
  virtual void OnPointerUp(glm::vec2) {}
  virtual void OnClick() {}  // down and up on it, without having scrolled away
};

// Calls what data and code have bound to it. Its graphic is tinted with the colours and sinks a little while pressed.
class Button : public Touchable {
 public:
  struct Colors {
    Color normal, highlighted, pressed{0.85f, 0.85f, 0.85f, 1}, selected, disabled{0.6f, 0.6f, 0.6f, 0.7f};
    float multiplier = 1, fade = 0.05f;
    bool operator==(const Colors&) const = default;
    static void Describe(Type<Colors>& type);
  };

  Callbacks onClick;
  Colors colors;
  Ref<Graphic> graphic;  // what is tinted; none: the first on its own object
  float sink = 4;        // canvas units that the content goes down while pressed

  void Click();  // as a finger would, for scripts and keys; does nothing when not interactable

  void OnPointerDown(glm::vec2 point) override;
  void OnPointerUp(glm::vec2 point) override;
  void OnClick() override { Click(); }
  void OnUpdate() override;
  void OnDisable() override;
  static void Describe(Type<Button>& type);

 private:
  bool isPressed = false;
  float sunk = 0;
  Color tint;
};

// On or off. `mark` is shown while it is on.
class CheckBox : public Touchable {
 public:
  bool isOn = false;
  Ref<SceneObject> mark;
  Callbacks onChange;  // its argument is the new state

  void Set(bool on);  // tells onChange when it changes something
  void SetSilently(bool on);

  void OnEnable() override;
  void OnClick() override { Set(!isOn); }
  static void Describe(Type<CheckBox>& type);
};

// A value between two ends, shown by a filled image or a knob and set by dragging.
class Slider : public Touchable {
 public:
  float least = 0, most = 1, value = 0;
  bool wholeNumbers = false;
  Ref<Image> fill;
  Ref<SceneObject> knob;
  Callbacks onChange;  // its argument is the new value

  void Set(float newValue);  // tells onChange when it changes something

  void OnPointerDown(glm::vec2 point) override;
  void OnPointerMove(glm::vec2 point) override;
  void OnLateUpdate() override;
  static void Describe(Type<Slider>& type);
};

// A window onto a larger content, moved by dragging; it swings back from beyond its ends. What lies outside is cut off.
class ScrollView : public Touchable {
 public:
  Ref<SceneObject> content;
  bool horizontal = false, vertical = true;
  Callbacks onScroll;

  glm::vec2 Position() const;  // 0 to 1 on each axis; vertical 1 is the top
  void SetPosition(glm::vec2 position);
  void StopMovement();

  void OnPointerDown(glm::vec2 point) override;
  void OnPointerMove(glm::vec2 point) override;
  void OnPointerUp(glm::vec2 point) override;
  void OnLateUpdate() override;
  static void Describe(Type<ScrollView>& type);

 private:
  glm::vec2 last{0}, velocity{0}, told{-1};
  bool isHeld = false;
};
