#pragma once

#include <vector>

#include "engine/film/VideoSurface.h"
#include "state/GameIntroData.h"

// Opens the home screen with a film. Everybody sees each film once, and a tap ends it. One that can't be shown is left out,
// and gets another chance the next time.
class GameIntroController : public Component {
 public:
  static inline Ref<GameIntroController> ins;

  Ref<GameIntroDataConfig> gameIntroDataConfig;
  Ref<VideoSurface> videoPlayer;
  Ref<SceneObject> gameIntroContainer;
  std::vector<Ref<SceneObject>> objectsDisableWhenPlay;

  void PreloadGameIntro();  // the first that has not been seen, if there is one
  bool IsPreloaded() const { return !currentIntroData || videoPlayer->IsReady(); }
  void PlayGameIntro();
  void SkipGameIntro();

  void OnWake() override { ins = this; }
  static void Describe(Type<GameIntroController>& type);

 private:
  const GameIntroData* GetGameIntroDataAvaiable() const;
  Routine Finish();
  Routine FadeOut();

  const GameIntroData* currentIntroData = nullptr;
};
