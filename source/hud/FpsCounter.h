#pragma once

#include "engine/ui/Text.h"

// How many frames a second there would be if all were like the latest one.
class FpsCounter : public Component {
 public:
  static inline Ref<FpsCounter> ins;  // nothing in a scene without one

  Ref<Text> fpsText;
  float hudRefreshRate = 1;  // seconds from one look to the next

  void ShowFPS(bool show) { fpsText->Object().SetActive(show); }

  void OnWake() override { ins = this; }
  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<FpsCounter>& type);

 private:
  double nextUpdateTime = 0;
};
