#pragma once

#include "TestGame.h"
#include "engine/motion/Tween.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "hud/GameUI.h"
#include "scenes/OnLaunch.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "state/LevelController.h"

// Starts a song in the real game, with its real content. When a test begins, the stage is loaded and the count-in is
// running.
class SongTest : public TestGame {
 protected:
  explicit SongTest(GameMode mode = GameMode::FreePlay, const std::string& song = "low-tide") : TestGame(true) {
    OnLaunch(*game);
    Begin(mode, song);
  }

  void Begin(GameMode mode, const std::string& song) {
    LevelController::ins->StartGame(mode, song, false);
    game->scenes.Load(LevelController::GetSceneGameName());
    Frames(2);  // waits until the new scene has replaced the old one
    for (int frame = 0; frame < 100 && !(GameUI::ins && Hud().gStartGameCountDown->IsActive()); ++frame) {
      if (auto* shows = game->world.Find<StageShows>()) shows->SkipAnimationOld();
      Frames(1);
    }
    CompleteTweens(*HitLines::ins->tTapArea);
  }

  static GameUI& Hud() { return *GameUI::ins; }
};
