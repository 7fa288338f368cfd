#pragma once

#include "engine/scene/Component.h"

// What buttons anywhere may do.
class UiUtil : public Component {
 public:
  void OpenStore();  // this game's own page

  static void Describe(Type<UiUtil>& type);
};
