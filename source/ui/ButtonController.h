#pragma once

#include "engine/scene/Component.h"

// Every press of the button beside it is heard and felt.
class ButtonController : public Component {
 public:
  void PlayClickFeedback();

  void OnStart() override;
  static void Describe(Type<ButtonController>&) {}
};
