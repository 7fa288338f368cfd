#include "state/GameStatic.h"

#include "TestSession.h"
#include "state/Saved.h"
#include "tuning/GameConstants.h"

namespace {

class GameStaticTest : public SessionTest {};

TEST_F(GameStaticTest, UnlockingASongRaisesThePriceOfTheNext) {
  const auto price = [] { return GameStatic::getNumberAdsNeedToUnLock(GameStatic::getTotalNumberSongUnlock()); };
  EXPECT_EQ(price(), 1);
  GameStatic::UnlockSong("a");
  EXPECT_EQ(price(), 3);
  EXPECT_EQ(GameStatic::getNumberAdsNeedToUnLock(99999), GameConstants::DEFAULT_ADS_TO_UNLOCK);
  EXPECT_TRUE(GameStatic::isSongUnlock("a"));
  EXPECT_EQ(GameStatic::getFirstSongLock(), 0);
  for (const char* song : {"b", "c"}) GameStatic::setSongStatus(song, 1);
  EXPECT_EQ(GameStatic::getFirstSongLock(), 2);
}

TEST_F(GameStaticTest, LatestUnlockedSongsAreSaved) {
  const std::pair<const char*, const char*> STEPS[] = {{"a", "a"}, {"b", "a,b"}, {"c", "b,c"}, {"b", "c,b"}};
  for (const auto& [song, list] : STEPS) {
    GameStatic::setLastSongsUnlock(song);
    EXPECT_EQ(Saved::Text("last_songs_unlock"), list);
  }
}

TEST_F(GameStaticTest, OnlyHigherScoresAreSaved) {
  EXPECT_FALSE(GameStatic::saveHighScore("a", -5));
  EXPECT_TRUE(GameStatic::saveHighScore("a", 10));
  EXPECT_FALSE(GameStatic::saveHighScore("a", 10));
  EXPECT_EQ(GameStatic::getHighScore("a"), 10);
}

TEST_F(GameStaticTest, FindsStarsOfThePreviousAndNextSong) {
  GameStatic::saveHighScoreStar("b", 2);
  const struct {
    const char* song;
    int index, starsBefore, starsAfter;
  } CASES[] = {{"a", 0, 0, 2}, {"b", 1, 0, 0}, {"c", 2, 2, 0}, {"e", 4, 0, 0}, {"unknown", -1, 0, 0}};
  for (const auto& [song, index, starsBefore, starsAfter] : CASES) {
    EXPECT_EQ(GameStatic::GetSongIndex(song), index) << song;
    EXPECT_EQ(GameStatic::getStarOfLastSong(song), starsBefore) << song;
    EXPECT_EQ(GameStatic::getStarOfNextSong(song), starsAfter) << song;
  }
}

TEST_F(GameStaticTest, UpdateNewSongDataListsTheSongsWithCharts) {
  WriteContent("resources/Level/shanty.json", R"({"songName": "Shanty", "singer": "GULL"})");
  GameStatic::listSongIds = {"shanty"};
  SongData database;
  database.AddSong("Old", "", "", "old");
  GameStatic::UpdateNewSongData(database);
  ASSERT_EQ(database.listSong.size(), 1);
  const Song& song = *database.listSong.front();
  EXPECT_EQ(song.songName + " " + song.singer + " " + song.id + " " + song.GetFileId(), "Shanty GULL shanty shanty");
}

TEST_F(GameStaticTest, FavouriteSongsFollowTheCatalogueOrder) {
  EXPECT_TRUE(Session().songData->GetFavoriteSongs().empty());
  GameStatic::setFavoriteSong("d", true);
  GameStatic::setFavoriteSong("a", true);
  EXPECT_EQ(Names(Session().songData->GetFavoriteSongs()), "a0 d1");
}

}  // namespace
