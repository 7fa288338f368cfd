#include "ui/SceneLoading.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/draw/Textures.h"

Ref<SceneLoading> SceneLoading::Instance() {
  if (!instance) instance = MakeOverlay<SceneLoading>("SceneLoadingCanvas");
  return instance;
}

void SceneLoading::OnWake() {
  if (!instance) instance = this;
}

void SceneLoading::StartLoading() {
  StopRoutines();          // an earlier EndLoading must not end this loading
  SetPanelsActive(false);  // hides the panels first, so that showing them restarts their animation
  isCustomText = false;
  percent = 0;
  ShowPercent();
  SetPanelsActive(true);
  if (loadingImage && !loadingSprites.empty()) loadingImage->sprite = engine->random.Pick(loadingSprites);
  if (start) start->SetActive(!isFirstScreenReady);
  for (const Ref<SceneObject>& object : notAtStart) object->SetActive(isFirstScreenReady);
}

void SceneLoading::StartLoadingOverScreen() {
  StartLoading();
  if (bg) bg->Hide();
}

void SceneLoading::EndLoading() {
  StopRoutines();
  Run(HideRoutine());
}

// Waits for one frame first, because a new scene requests its textures in its first frame.
Routine SceneLoading::WaitForTextures() {
  co_await NextFrame();
  co_await Until([] { return engine->screen.GetTextures().AreAllDownloaded(); });
}

// Covers the screen if a scene has started without StartLoading and still waits for its textures.
void SceneLoading::OnUpdate() {
  if (!IsCovering() && engine->screen.GetTextures().IsSceneWaiting()) StartLoading(), EndLoading();
  LoadingOverlay::OnUpdate();
}

Routine SceneLoading::HideRoutine() {
  co_await WaitForTextures();
  percent = 100;
  if (!isCustomText) ShowPercent();
  onHide.Raise();
  Log::Info("On hide sceneloading");
  co_await Seconds(animTime);
  co_await Until([] { return engine->screen.CanRemoveCover(); });
  SetPanelsActive(false);
  isFirstScreenReady = true;
}

void SceneLoading::SetPanelsActive(bool active) {
  const bool hidesOrShowsScreen = bg && bg->IsActiveSelf() != active;
  if (hidesOrShowsScreen) engine->screen.Dissolve();
  if (bg) bg->SetActive(active);
  if (content) content->SetActive(active);
}

void SceneLoading::Describe(Type<SceneLoading>& type) {
  type.Base<LoadingOverlay>()
      .Field("bg", &SceneLoading::bg)
      .Field("content", &SceneLoading::content)
      .Field("loadingImage", &SceneLoading::loadingImage)
      .Field("loadingSprites", &SceneLoading::loadingSprites)
      .Field("start", &SceneLoading::start)
      .Field("notAtStart", &SceneLoading::notAtStart)
      .Field("onHide", &SceneLoading::onHide)
      .Field("animTime", &SceneLoading::animTime);
}
REGISTER_TYPE(SceneLoading);
