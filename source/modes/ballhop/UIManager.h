#pragma once

#include "core/Singleton.h"
#include "engine/motion/Animator.h"

// Leads from a menu over the road to the game.
class UIManager : public Singleton<UIManager> {
 public:
  Ref<Animator> menuAnim;  // knows the trigger Close
  Ref<SceneObject> gameUI;

  void CloseMenu();
  static void Describe(Type<UIManager>& type);
};
