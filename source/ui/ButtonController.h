#pragma once

#include "engine/scene/Component.h"

// Plays a sound and a vibration when the button on the same object is pressed.
class ButtonController : public Component {
 public:
  void PlayClickFeedback();

  void OnStart() override;
  static void Describe(Type<ButtonController>&) {}
};
