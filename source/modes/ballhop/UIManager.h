#pragma once

#include "core/Singleton.h"
#include "engine/motion/Animator.h"

// Hides the start menu and shows the score display.
class UIManager : public Singleton<UIManager> {
 public:
  Ref<Animator> menuAnim;  // has a trigger "Close", which hides the menu
  Ref<SceneObject> gameUI;

  void CloseMenu();
  static void Describe(Type<UIManager>& type);
};
