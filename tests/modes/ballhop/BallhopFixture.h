#pragma once

#include "gameplay/GameFixture.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballGameManager.h"

// The real road, with a silent song and the notes that the test writes (GameFixture.h). The ball is put where the test wants
// it, without a finger.
class BallhopFixture : public GameFixture {
 protected:
  using GameFixture::GameFixture;

  void Hop(const std::string& notes) {
    WriteChart(notes);
    Session().StartGame(GameMode::SkipballFreePlay, SONG, false);
    game->scenes.Load("SkipballGame");
    Frames(1);  // another song may have run until now
    for (int i = 0; i < 400 && !IsPlaying(); ++i) Frames(1);
    ASSERT_TRUE(IsPlaying());
  }

  static Player& Ball() { return *SkipballGameManager::ins->player; }
  static LevelGenerator& Road() { return *SkipballGameManager::ins->levelGenerator; }
  static Platform& Next() { return Road().GetSpecificPlatform(1); }

  // Comes down on the next platform, so far beside its middle.
  void Land(float side) {
    const float time = Next().timePlay;
    PlayTo(time - 0.05);
    for (int i = 0; i < 20 && Next().timePlay == time; ++i) {
      Ball().offsetX = Next().Object().position.x + side;  // which may be swimming
      Frames(1);
    }
  }
};
