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
  static constexpr int NEVER = 999999;
  int maxTimeDestroy = NEVER;  // seconds; then it closes by itself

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

// Covers the screen for as long as it lives: a wait that is broken off doesn't leave it covered.
class CoveredScreen {
 public:
  CoveredScreen() { AlphaLoading::Instance()->StartLoading(FADE_SECONDS); }
  CoveredScreen(const CoveredScreen&) = delete;
  ~CoveredScreen() { AlphaLoading::Close(FADE_SECONDS); }

 private:
  static constexpr float FADE_SECONDS = 0.5f;
};
