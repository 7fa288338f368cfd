#pragma once

#include "TestSession.h"
#include "audio/MusicController.h"
#include "hud/HealthBar.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"

// A running song without notes and without an end, for tests of objects on its stage.
class StageObjectTest : public SessionTest {
 protected:
  StageObjectTest()
      : scene(Build(R"({"name": "Game", "GameStatic": {}, "MusicPlayer": {}, "MusicController": {"musicPlayer": "."},
        "StageCamera": {"mainCamera": "Camera", "background": "Background"}, "children": [
        {"name": "Camera", "Camera": {"size": 5}}, {"name": "Background"}, {"name": "Stage", "MapData": {}},
        {"name": "Health", "CharacterTestHealthBar": {}}]})")) {
    MusicController::ins->isSongRunning = true;
    stage = MapData::ins = scene.Child("Stage")->Get<MapData>();
    scene.Child("Health")->Need<HealthBar>().Reset(*stage);
    HealthBar::ins->onDie.Add(stage.get(), [this] { ++lost; });
    Frames(1);
  }

  SceneObject& scene;
  Ref<MapData> stage;
  int lost = 0;
};
