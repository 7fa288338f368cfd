#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Makes room for the ad banner at the bottom of a screen. Its object grows to the banner's height. Elements in
// listReposition shrink, so that they end above the banner. Those in listLift keep their size and move up.
class BannerArea : public Component {
 public:
  static inline Ref<BannerArea> ins;
  static inline float heightDevideWidth = 0;  // height of the shown banner, divided by its width; 0: no banner

  std::vector<Ref<SceneObject>> listReposition, listLift;

  void Show() { Object().SetActive(true); }
  void Hide() { Object().SetActive(false); }

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<BannerArea>& type);

 private:
  float appliedRatio = -1;
  float lift = 0;
};
