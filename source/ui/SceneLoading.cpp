#include "ui/SceneLoading.h"

#include "engine/Engine.h"
#include "engine/draw/Screen.h"

Ref<SceneLoading> SceneLoading::Instance() {
  if (!instance) instance = MakeOverlay<SceneLoading>("SceneLoadingCanvas");
  return instance;
}

void SceneLoading::OnWake() {
  if (!instance) instance = this;
}

void SceneLoading::StartLoading() {
  StopRoutines();          // the end of an earlier loading must not uncover this one,
  SetPanelsActive(false);  // whose picture arrives anew
  isCustomText = false;
  percent = 0;
  ShowPercent();
  SetPanelsActive(true);
  if (loadingImage && !loadingSprites.empty()) loadingImage->sprite = engine->random.Pick(loadingSprites);
}

void SceneLoading::StartLoadingOverScreen() {
  StartLoading();
  if (bg) bg->Hide();
}

void SceneLoading::EndLoading() {
  percent = 100;
  Run(HideRoutine());
}

Routine SceneLoading::HideRoutine() {
  onHide.Raise();
  Log::Info("On hide sceneloading");
  co_await Seconds(animTime);
  co_await Until([] { return engine->screen.CanUncover(); });
  SetPanelsActive(false);
}

void SceneLoading::SetPanelsActive(bool active) {
  if (bg && bg->IsActiveSelf() != active) engine->screen.Dissolve();  // else there is more to see than the picture
  if (bg) bg->SetActive(active);
  if (content) content->SetActive(active);
}

void SceneLoading::Describe(Type<SceneLoading>& type) {
  type.Base<LoadingOverlay>()
      .Field("bg", &SceneLoading::bg)
      .Field("content", &SceneLoading::content)
      .Field("loadingImage", &SceneLoading::loadingImage)
      .Field("loadingSprites", &SceneLoading::loadingSprites)
      .Field("onHide", &SceneLoading::onHide)
      .Field("animTime", &SceneLoading::animTime);
}
REGISTER_TYPE(SceneLoading);
