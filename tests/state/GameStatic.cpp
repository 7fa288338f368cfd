#include "state/GameStatic.h"

#include <gmock/gmock.h>

#include "TestSession.h"
#include "state/Saved.h"
#include "tuning/GameConstants.h"

namespace {

class GameStaticTest : public SessionTest {};

TEST_F(GameStaticTest, EachUnlockedSongMakesTheNextDearer) {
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

TEST_F(GameStaticTest, TheNewestUnlockedSongsAreRemembered) {
  const std::pair<const char*, const char*> STEPS[] = {{"a", "a"}, {"b", "a,b"}, {"c", "b,c"}, {"b", "c,b"}};
  for (const auto& [song, list] : STEPS) {
    GameStatic::setLastSongsUnlock(song);
    EXPECT_EQ(Saved::Text("last_songs_unlock"), list);
  }
}

TEST_F(GameStaticTest, OnlyABetterScoreIsKept) {
  EXPECT_FALSE(GameStatic::saveHighScore("a", -5));
  EXPECT_TRUE(GameStatic::saveHighScore("a", 10));
  EXPECT_FALSE(GameStatic::saveHighScore("a", 10));
  EXPECT_EQ(GameStatic::getHighScore("a"), 10);
}

TEST_F(GameStaticTest, FavouritesComeInTheOrderOfTheCatalogue) {
  EXPECT_TRUE(Session().songData->GetFavoriteSongs().empty());
  GameStatic::setFavoriteSong("d", true);
  GameStatic::setFavoriteSong("a", true);
  EXPECT_EQ(Names(Session().songData->GetFavoriteSongs()), "a0 d1");
}

}  // namespace
