#pragma once

#include "gameplay/GameFixture.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballGameManager.h"

// Plays silent songs in the real scene of the ball-hopping mode. Each test writes the notes of its song, as described in
// GameFixture.h, and moves the ball without a finger.
class BallhopFixture : public GameFixture {
 protected:
  using GameFixture::GameFixture;

  void Hop(const std::string& notes) {
    WriteChart(notes);
    Session().StartGame(GameMode::SkipballFreePlay, SONG, false);
    game->scenes.Load("SkipballGame");
    Frames(1);  // the song before may still be running in this frame
    for (int i = 0; i < 400 && !IsPlaying(); ++i) Frames(1);
    ASSERT_TRUE(IsPlaying());
  }

  static Player& Ball() { return *SkipballGameManager::ins->player; }
  static LevelGenerator& Road() { return *SkipballGameManager::ins->levelGenerator; }
  static Platform& Next() { return Road().GetSpecificPlatform(1); }

  // Lands the ball on the next platform, `side` world units from its middle.
  void Land(float side) {
    const float time = Next().timePlay;
    PlayTo(time - 0.05);
    for (int i = 0; i < 20 && Next().timePlay == time; ++i) {
      Ball().offsetX = Next().Object().position.x + side;  // the platform may be moving
      Frames(1);
    }
  }
};
