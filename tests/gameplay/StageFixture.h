#pragma once

#include "TestGame.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "scenes/OnLaunch.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageShows.h"
#include "state/LevelController.h"

// A song of the real game, with its stage set up and the count-in under way.
class StageTest : public TestGame {
 protected:
  StageTest() : TestGame(true) { OnLaunch(*game); }

  void Begin(const std::string& song = "low-tide") {
    LevelController::ins->StartGame(GameMode::FreePlay, song, false);
    game->scenes.Load("Game");
    Frames(6);
    Shows().SkipAnimationOld();
    CompleteTweens(*HitLines::ins->tTapArea);
    stage = MapData::ins;
  }

  StageShows& Shows() { return *game->world.Find<StageShows>(); }

  Ref<MapData> stage;
};
