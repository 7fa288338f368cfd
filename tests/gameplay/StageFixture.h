#pragma once

#include "TestGame.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "gameplay/GameController.h"
#include "scenes/BeginRun.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "state/LevelController.h"

// A song of the real game, with its stage set up and the count-in under way.
class StageTest : public TestGame {
 protected:
  StageTest() : TestGame(true) { BeginRun(*game); }

  void Begin(const std::string& song = "low-tide") {
    LevelController::ins->StartGame(GameMode::FreePlay, song, false);
    game->scenes.Load("Game");
    Frames(6);
    controller = GameController::THIS;
    controller->stageShows->SkipAnimationOld();
    CompleteTweens(*controller->tTapArea);
    stage = controller->mapData;
  }

  Ref<GameController> controller;
  Ref<MapData> stage;
};
