#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Shows or hides the object that this component belongs to. Other objects are shown together with it, or only while it is
// hidden.
class ObjectDisplayController : public Component {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable;   // shown together with this object
  std::vector<Ref<SceneObject>> listObjectsDisable;  // hidden while this object is shown, and shown while it is hidden

  void Show() { Switch(true); }
  void Hide() { Switch(false); }

  static void Describe(Type<ObjectDisplayController>& type);

 private:
  void Switch(bool isShown);
};
