#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/SceneObject.h"

enum class ShowAnimType { ZOOM_IN, ZOOM_OUT, SHAKE, MOVE_FROM_BOTTOM, MOVE_FROM_TOP, MOVE_FROM_LEFT, MOVE_FROM_RIGHT, FADE };

template <>
inline constexpr EnumName<ShowAnimType> ENUM_NAMES<ShowAnimType>[] = {{ShowAnimType::ZOOM_IN, "ZOOM_IN"},
                                                                      {ShowAnimType::ZOOM_OUT, "ZOOM_OUT"},
                                                                      {ShowAnimType::SHAKE, "SHAKE"},
                                                                      {ShowAnimType::MOVE_FROM_BOTTOM, "MOVE_FROM_BOTTOM"},
                                                                      {ShowAnimType::MOVE_FROM_TOP, "MOVE_FROM_TOP"},
                                                                      {ShowAnimType::MOVE_FROM_LEFT, "MOVE_FROM_LEFT"},
                                                                      {ShowAnimType::MOVE_FROM_RIGHT, "MOVE_FROM_RIGHT"},
                                                                      {ShowAnimType::FADE, "FADE"}};

// Plays a small animation each time its object is shown. The animation ends at the position and scale that the object was
// created with.
class ShowAnimationTranform : public Component {
 public:
  ShowAnimType showAnimType = ShowAnimType::ZOOM_OUT;
  float timeAnim = 0.5f;
  float maxZoom = 5, minZoom = 0;           // where ZOOM_IN and ZOOM_OUT start, as multiples of the final scale
  float maxWidth = 3000, maxHeight = 3000;  // how far the MOVE_FROM_ animations move the object

  void OnWake() override;
  void OnEnable() override { Go(Place::SHOWN, timeAnim); }
  void OnDisable() override { Go(Place::START, 0); }
  static void Describe(Type<ShowAnimationTranform>& type);

 protected:
  enum class Place { START, SHOWN };
  void Go(Place to, float seconds, float delay = 0);

 private:
  glm::vec3 shownScale{1}, shownPosition{0};
};

// A ShowAnimationTranform for elements of a canvas. It can also fade them in, start with a delay, and play the animation
// backwards to hide them.
class ShowAnimation : public ShowAnimationTranform {
 public:
  float delayTime = 0;

  void HideAnimation() { Go(Place::START, timeAnim); }

  void OnEnable() override { Go(Place::SHOWN, timeAnim, delayTime); }
  static void Describe(Type<ShowAnimation>& type);
};
