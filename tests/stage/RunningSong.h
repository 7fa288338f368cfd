#pragma once

#include "TestSession.h"
#include "audio/MusicController.h"
#include "gameplay/GameController.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"

// A song under way, at the time that the test sets.
class RunningSong : public SessionTest {
 protected:
  struct Clock : MusicController {
    float time = 0;
    float GetCurrentTimePlay() override { return time; }
    void PlayMusic() override {}
    void PauseMusic() override {}
    void OnUpdate() override {}
  };
  struct Controller : GameController {
    void OnStart() override {}
    void OnUpdate() override {}
    void OnDestroy() override {}
  };

  RunningSong() {
    SceneObject& scene = Build(R"({"name": "Game", "GameStatic": {}, "StageCamera": {"background": "Background"},
                  "children": [{"name": "Background"}, {"name": "Line", "Board": {}}]})");
    clock = scene.Add<Clock>();
    song = scene.Add<Controller>();
    song->musicController = clock;
    song->stageCamera = scene.Get<StageCamera>();
    song->tTapArea = *scene.Child("Line");
    song->boards = {scene.Child("Line")->Need<Board>()};
    song->InitPerfectArea();
    song->gameState = GameController::GameState::PLAYING;
  }

  Ref<Clock> clock;
  Ref<Controller> song;
};
