#pragma once

#include "engine/scene/Component.h"

// Actions for the buttons of any screen.
class UiUtil : public Component {
 public:
  void OpenStore();  // opens this game's page in the store

  static void Describe(Type<UiUtil>& type);
};
