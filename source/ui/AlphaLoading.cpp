#include "ui/AlphaLoading.h"

#include "engine/Engine.h"
#include "engine/motion/Tween.h"

Ref<AlphaLoading> AlphaLoading::Instance() {
  if (!instance || instance->Object().IsBeingDestroyed()) instance = MakeOverlay<AlphaLoading>("AlphaLoadingCanvas");
  return instance;
}

void AlphaLoading::OnWake() {
  if (instance && !instance->Object().IsBeingDestroyed()) return Object().Destroy();
  instance = this;
  SetAlpha(0);
}

void AlphaLoading::StartLoading(float fadeTime) {
  if (closing.IsRunning()) percent = 0;  // the overlay was still closing, and is reused for a new wait
  closing.Stop();
  isCustomText = false;
  ShowPercent();
  elapsed = 0;
  if (bg) bg->takesTouches = true;
  SetAlpha(0);
  FadeTo(1, fadeTime);
}

void AlphaLoading::EndLoading(float fadeTime) {
  if (closing.IsRunning()) return;
  percent = 100;
  if (bg) bg->takesTouches = false;
  FadeTo(0, fadeTime);
  closing = Run(CloseRoutine(fadeTime));
}

Routine AlphaLoading::CloseRoutine(float fadeTime) {
  co_await Seconds(fadeTime);
  Object().Destroy();
}

void AlphaLoading::OnUpdate() {
  LoadingOverlay::OnUpdate();
  elapsed += engine->clock.delta;
  if (elapsed > static_cast<float>(maxTimeDestroy)) EndLoading(0.5f);
}

void AlphaLoading::SetAlpha(float alpha) { FadeTo(alpha, 0); }

void AlphaLoading::FadeTo(float alpha, float fadeTime) {
  if (bg) TweenAlpha(bg->Object(), alpha, fadeTime);
  if (loadingText) TweenAlpha(loadingText->Object(), alpha, fadeTime);
}

void AlphaLoading::Describe(Type<AlphaLoading>& type) {
  type.Base<LoadingOverlay>().Field("bg", &AlphaLoading::bg).Field("maxTimeDestroy", &AlphaLoading::maxTimeDestroy);
}
REGISTER_TYPE(AlphaLoading);
