#pragma once

#include "engine/ui/Graphic.h"
#include "ui/LoadingOverlay.h"

// Covers the screen during a wait that doesn't change the scene, such as for an advertisement. Created when it is needed,
// and destroyed each time it closes.
class AlphaLoading : public LoadingOverlay {
 public:
  static Ref<AlphaLoading> Instance();
  static bool IsOpen() { return instance && !instance->Object().IsBeingDestroyed(); }
  static void Close(float fadeTime) {  // does nothing if there is no overlay
    if (IsOpen()) instance->EndLoading(fadeTime);
  }

  Ref<Image> bg;
  static constexpr int NEVER = 999999;
  int maxTimeDestroy = NEVER;  // seconds after which the overlay closes by itself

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
  float elapsed = 0;  // seconds since the overlay was opened
};

// Covers the screen until this object is destroyed. A cancelled routine destroys its ScreenCover, so the screen can't stay
// covered.
class ScreenCover {
 public:
  ScreenCover() { AlphaLoading::Instance()->StartLoading(FADE_SECONDS); }
  ScreenCover(const ScreenCover&) = delete;
  ~ScreenCover() { AlphaLoading::Close(FADE_SECONDS); }

 private:
  static constexpr float FADE_SECONDS = 0.5f;
};
