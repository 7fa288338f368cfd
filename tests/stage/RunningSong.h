#pragma once

#include "TestSession.h"
#include "audio/MusicController.h"
#include "gameplay/HitLines.h"
#include "stage/MapData.h"

// A running song whose time the test sets.
class RunningSong : public SessionTest {
 protected:
  struct Clock : MusicController {
    float time = 0;
    float GetCurrentTimePlay() override { return time; }
    void PlayMusic() override {}
    void PauseMusic() override {}
    void OnUpdate() override {}
  };

  RunningSong()
      : scene(Build(R"({"name": "Game", "GameStatic": {}, "StageCamera": {"background": "Background"},
                  "NoteTimeline": {"boards": ["Line"]}, "HitLines": {},
                  "children": [{"name": "Background"}, {"name": "Line", "Board": {}}]})")) {
    clock = scene.Add<Clock>();
    clock->isSongRunning = true;
    HitLines::ins->tTapArea = *scene.Child("Line");
    HitLines::ins->InitPerfectArea();
  }

  SceneObject& scene;
  Ref<Clock> clock;
};
