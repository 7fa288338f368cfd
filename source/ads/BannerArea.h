#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Makes room for the ad banner at the bottom of a screen: gives its own object the height of the banner, shrinks the
// elements in listReposition so that they end above the banner, and moves the elements in listLift up.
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
