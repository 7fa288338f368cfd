#pragma once

#include <vector>

#include "engine/film/VideoSurface.h"
#include "state/GameIntroData.h"

// Plays an intro video on the home screen. Players see each video only once, and can skip it with a tap. A video that can't
// be played is tried again at the next start.
class GameIntroController : public Component {
 public:
  static inline Ref<GameIntroController> ins;

  Ref<GameIntroDataConfig> gameIntroDataConfig;
  Ref<VideoSurface> videoPlayer;
  Ref<SceneObject> gameIntroContainer;
  std::vector<Ref<SceneObject>> objectsDisableWhenPlay;

  void PreloadGameIntro();  // loads the first video that the player hasn't seen, if there is one
  bool IsPreloaded() const;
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
