#pragma once

#include "TestSession.h"
#include "gameplay/GameController.h"
#include "hud/HealthBar.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"

// A song that plays without notes and without an end, for what happens beside it on the stage.
class PropsTest : public SessionTest {
 protected:
  struct Song : GameController {
    int lost = 0;

    void PreGameOver() override { ++lost; }
    void updateScore(int newScore) override { score = newScore; }
    void OnStart() override {}
    void OnUpdate() override {}
  };

  PropsTest() {
    SceneObject& scene = Build(R"({"name": "Game", "GameStatic": {},
        "StageCamera": {"mainCamera": "Camera", "background": "Background"}, "children": [
        {"name": "Camera", "Camera": {"size": 5}}, {"name": "Background"}, {"name": "Stage", "MapData": {}},
        {"name": "Health", "CharacterTestHealthBar": {}}]})");
    song = scene.Add<Song>();
    song->gameState = GameController::GameState::PLAYING;
    song->stageCamera = scene.Get<StageCamera>();
    song->mapData = scene.Child("Stage")->Get<MapData>();
    song->healthBar = scene.Child("Health")->Get<HealthBar>();
    song->healthBar->Reset(*song->mapData);
    Frames(1);
  }

  Ref<Song> song;
};
