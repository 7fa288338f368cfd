#pragma once

#include <functional>
#include <string>

#include "engine/scene/Component.h"

// Whatever is missing or broken, the player can go on: when there has been nothing to press for a while, or no scene at all,
// this lays a plain message over the screen, with a way home and a way out of the game. It needs no file.
class WayOut : public Component {
 public:
  std::function<void()> goHome;
  std::function<std::string()> progress;  // what the player reads while waiting: as long as that changes, all is well

  void OnStart() override { Run(Watch()); }
  static void Describe(Type<WayOut>&) {}

 private:
  Routine Watch();
  bool HasMoved();
  void Open();
  void GoHome();
  void Leave();

  Ref<SceneObject> message;
  std::string lastProgress;
};
