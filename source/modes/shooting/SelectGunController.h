#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "modes/shooting/GunController.h"

// The panel where players page through the water guns, and watch an advertisement to use one.
class SelectGunController : public Component {
 public:
  // Set by the scene
  Ref<GunsConfig> gunsConfig;
  Ref<SceneObject> container;     // parent of the water guns
  Ref<SceneObject> btnSelectGun;  // hidden while the panel shows the water gun in use
  Ref<Text> guideText;

  std::vector<Ref<SceneObject>> listGuns;  // the water guns to choose from; created when the panel first opens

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
