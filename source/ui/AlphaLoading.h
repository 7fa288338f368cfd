#pragma once

#include "engine/ui/Graphic.h"
#include "ui/LoadingOverlay.h"

// Covers the present screen during a wait that does not change the scene, such as an advertisement. It is made when it is
// asked for, and gone after each close.
class AlphaLoading : public LoadingOverlay {
 public:
  static Ref<AlphaLoading> Instance();
  static bool IsOpen() { return instance && !instance->Object().IsDoomed(); }
  static void Close(float fadeTime) {  // if there is one
    if (IsOpen()) instance->EndLoading(fadeTime);
  }

  Ref<Image> bg;
  int maxTimeDestroy = 999999;  // seconds; then it closes by itself

  void StartLoading(float fadeTime);
  void EndLoading(float fadeTime);

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<AlphaLoading>& type);

 private:
  Routine CloseRoutine(float fadeTime);
  void SetAlpha(float alpha);
  void FadeTo(float alpha, float fadeTime);

  static inline Ref<AlphaLoading> instance;
  RunningRoutine closing;
  float elapsed = 0;  // since it was opened
};
