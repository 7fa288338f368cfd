#pragma once

#include "engine/ui/Text.h"

// Shows the frame rate, computed from the latest frame alone.
class FpsCounter : public Component {
 public:
  static inline Ref<FpsCounter> ins;  // null in scenes without a counter

  Ref<Text> fpsText;
  float hudRefreshRate = 1;  // seconds between updates

  void ShowFPS(bool show) { fpsText->Object().SetActive(show); }

  void OnWake() override { ins = this; }
  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<FpsCounter>& type);

 private:
  double nextUpdateTime = 0;
};
