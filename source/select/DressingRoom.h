#pragma once

#include <functional>
#include <string>
#include <vector>

#include "engine/scene/SceneObject.h"

class CharacterSelect;

// The door to a screen full of pickers. The screen is built when the door first opens, so that it costs nothing to walk
// past.
class DressingRoom : public Component {
 public:
  std::string room;                           // a template with pickers; the first one opens
  std::vector<Ref<SceneObject>> listDisable;  // hidden while any of them is open

  void Open();
  void Open(std::function<void()> onNext);  // with a button that leads on
  bool IsOpen() const { return built && built->IsActive(); }

  static void Describe(Type<DressingRoom>& type);

 private:
  void Build();
  CharacterSelect& Enter();

  Ref<SceneObject> built;
};
