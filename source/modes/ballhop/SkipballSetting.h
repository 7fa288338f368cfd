#pragma once

#include <string>

#include "engine/scene/SceneObject.h"

// A switch for the music that remembers its place. Its button calls ChangeSetting.
class SkipballSetting : public Component {
 public:
  std::string settingName;   // "Sound": also how the music is at the next start
  Ref<SceneObject> on, off;  // what is seen of it

  void ChangeSetting();

  void OnWake() override;
  static void Describe(Type<SkipballSetting>& type);

 private:
  void Show();

  bool isOn = true;
};
