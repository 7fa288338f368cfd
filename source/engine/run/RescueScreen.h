#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// Helps a player who is stuck because something is missing or broken. If there has been nothing to press for a while, or no
// scene at all, covers the screen with a message and two buttons: one goes home, one leaves the game. Needs no files,
// because they may be what is missing.
class RescueScreen : public Component {
 public:
  std::function<void()> goHome;
  std::function<std::string()> progress;  // as long as the returned text changes, the game isn't stuck

  void OnStart() override { Run(Watch()); }
  static void Describe(Type<RescueScreen>&) {}

 private:
  Routine Watch();
  bool HasProgressed();
  void Open();
  void GoHome();
  void Leave();

  Ref<SceneObject> message;
  std::string lastProgress;
};
