#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// Turns the music on and off, and saves the choice. A button must call ChangeSetting.
class SkipballSetting : public Component {
 public:
  // The preferences key under which the choice is saved. Use "Sound": the game reads only this key when it starts, so with
  // any other key the music is on again after a restart.
  std::string settingName;
  Ref<SceneObject> on, off;  // `on` is shown while the music is on, `off` while it is off

  void ChangeSetting();

  void OnWake() override;
  static void Describe(Type<SkipballSetting>& type);

 private:
  void Show();

  bool isOn = true;
};
