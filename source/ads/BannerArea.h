#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Keeps room for the banner in a screen's layout: its own element grows to the banner's height, and the elements in its list
// end above it. Those in the other list stand on the screen's edge, and are lifted as they are.
class BannerArea : public Component {
 public:
  static inline Ref<BannerArea> ins;
  static inline float heightDevideWidth = 0;  // of the banner that is shown; 0: there is none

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
