#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class CharacterSelect;

// Opens the screen on which players choose characters and other items. The screen is only created when it is first opened,
// so it costs nothing until then.
class DressingRoom : public Component {
 public:
  std::string room;                           // template of the screen; the first CharacterSelect in it is opened
  std::vector<Ref<SceneObject>> listDisable;  // objects that are hidden while the dressing room is open

  void Open();
  void Open(std::function<void()> onNext);  // opens the screen with an additional button, which calls `onNext`
  bool IsOpen() const { return built && built->IsActive(); }

  static void Describe(Type<DressingRoom>& type);

 private:
  void Build();
  CharacterSelect& Enter();

  Ref<SceneObject> built;
};
