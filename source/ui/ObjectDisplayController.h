#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Takes other objects along when it is shown or hidden.
class ObjectDisplayController : public Component {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable;   // seen together with it
  std::vector<Ref<SceneObject>> listObjectsDisable;  // seen in its place

  void Show() { Switch(true); }
  void Hide() { Switch(false); }

  static void Describe(Type<ObjectDisplayController>& type);

 private:
  void Switch(bool isShown);
};
