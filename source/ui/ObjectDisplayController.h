#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Shows and hides other objects together with its own.
class ObjectDisplayController : public Component {
 public:
  std::vector<Ref<SceneObject>> listObjectsEnable;   // shown together with this object
  std::vector<Ref<SceneObject>> listObjectsDisable;  // shown while this object is hidden

  void Show() { Switch(true); }
  void Hide() { Switch(false); }

  static void Describe(Type<ObjectDisplayController>& type);

 private:
  void Switch(bool isShown);
};
