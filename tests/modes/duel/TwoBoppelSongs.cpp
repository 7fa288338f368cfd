#include "modes/duel/TwoBoppelSongs.h"

#include "TestGame.h"
#include "engine/scene/Scenes.h"
#include "scenes/OnLaunch.h"
#include "state/LevelController.h"

namespace {

struct TwoBoppelSongsTest : TestGame {
  TwoBoppelSongsTest() : TestGame(true) {
    OnLaunch(*game);
    Frames(2);
    game->scenes.Load("LevelSelectTwoBoppel");
    Frames(4);
  }
  static LevelController& Session() { return *LevelController::ins; }
};

TEST_F(TwoBoppelSongsTest, SongStartsOnlyAfterCharactersAreChosen) {
  auto& songs = *game->world.Find<TwoBoppelSongs>();
  TwoBoppelSongUIDetail& detail = *songs.detail;
  Session().GetSong("low-tide")->opCharacterIcon = nullptr;
  songs.StartSongFromList(Session().GetSong("low-tide"), {.difficulty = Difficulty::easy});
  EXPECT_TRUE(detail.selectCharacter1->IsActive());
  EXPECT_FALSE(detail.character2->Object().IsActive()) << "without a picture, it would be a white box";
  detail.SelectCharacter2();
  detail.Hide();
  Wait(3);
  EXPECT_EQ(game->scenes.Name(), "LevelSelectTwoBoppel");

  const SongPtr song = Session().GetSong("foghorn");
  songs.StartSongFromList(song, {.difficulty = Difficulty::hard, .isSwapCharacter = true});
  EXPECT_EQ(detail.character1->sprite, song->opCharacterIcon) << "with swapped sides, the opponent must come first";
  EXPECT_TRUE(detail.selectCharacter2->IsActive()) << "the previous choice must be kept";
  EXPECT_EQ(detail.character1->Object().rotation.z, 180);
  EXPECT_NE(Session().gameDifficultMode, Difficulty::hard);
  detail.PlaySong();
  detail.PlaySong();
  Wait(3);
  EXPECT_EQ(game->scenes.Name(), "GameTwoBoppel");
  EXPECT_EQ(Session().GetCurrentSong()->id, "foghorn");
  EXPECT_EQ(Session().gameDifficultMode, Difficulty::hard);
  EXPECT_FALSE(Session().isSelectPlayer1);
}

}  // namespace
