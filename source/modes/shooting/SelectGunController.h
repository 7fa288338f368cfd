#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "modes/shooting/GunController.h"

// The panel on which players look at one soaker after another, and take one along for an advertisement.
class SelectGunController : public Component {
 public:
  // The scene says
  Ref<GunsConfig> gunsConfig;
  Ref<SceneObject> container;     // the soakers stand in it
  Ref<SceneObject> btnSelectGun;  // not for the one in use
  Ref<Text> guideText;

  std::vector<Ref<SceneObject>> listGuns;  // by the name of their id, from the first time on that the panel opens

  void Show();
  void Hide() { Object().Hide(); }
  void PrevGun() { Turn(-1); }
  void NextGun() { Turn(1); }
  void SelectGun();

  static void Describe(Type<SelectGunController>& type);

 private:
  void LoadGuns();
  void Turn(int step);
  void ShowGun() const;
  std::string CurrentGun() const;

  int currentIndex = 0;
};
