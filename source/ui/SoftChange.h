#pragma once

#include "engine/scene/SceneObject.h"

// Lets its object come and go softly. Only the eye takes that time: whatever is there now can be touched at once.
class SoftChange : public Component {
 public:
  bool fadesIn = false;  // else it has a way of its own to arrive
  bool fadesOut = true;

  void OnEnable() override { Fade(fadesIn); }
  void OnDisable() override { Fade(fadesOut); }
  static void Describe(Type<SoftChange>& type);

 private:
  static void Fade(bool isWanted);
};
