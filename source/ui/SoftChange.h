#pragma once

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/scene/SceneObject.h"

// Lets its object come and go softly. Only the eye takes that time: whatever is there now can be touched at once.
class SoftChange : public Component {
 public:
  bool fadesIn = false;  // else it has a way of its own to arrive
  bool fadesOut = true;

  void OnEnable() override {
    if (fadesIn) engine->screen.Dissolve();
  }
  void OnDisable() override {
    if (fadesOut) engine->screen.Dissolve();
  }
  static void Describe(Type<SoftChange>& type);
};
