#include "state/stores/LocalRepositories.h"

#include <gmock/gmock.h>

#include <fstream>

#include "TestGame.h"
#include "engine/files/Preferences.h"
#include "state/stores/BinaryFileStore.h"

using testing::ElementsAre;
using testing::IsEmpty;

namespace {

class StoresTest : public TestGame {
 protected:
  LocalRepositories& stores = LocalRepositories::Instance();
};

TEST_F(StoresTest, EachWeekHasItsOwnListOfSongs) {
  AchievementStore& store = stores.GetAchievementStore();
  for (const char* song : {"a", "b", "a", ""}) store.SaveNoMissedStoryModeSong(1, song);
  EXPECT_THAT(store.GetNoMissedSongsInWeek(1), ElementsAre("a", "b"));
  EXPECT_THAT(store.GetNoMissedSongsInWeek(2), IsEmpty());
  store.RemoveMissedStoryModeSong(1, "a");
  EXPECT_THAT(store.GetNoMissedSongsInWeek(1), ElementsAre("b"));
  game->preferences.SetText("NoMissedSongsInWeekKey_1", ",a,,b,");
  EXPECT_THAT(store.GetNoMissedSongsInWeek(1), ElementsAre("a", "b"));
}

TEST_F(StoresTest, GoalSkippedWithAnAdCanStillBeReached) {
  ChallengeStore& store = stores.GetChallengeStore();
  store.SetGotOver("c", "g");
  store.SetGotOverByAds("c", "g");
  EXPECT_TRUE(store.IsGotOver("c", "g") && store.IsGotOverByAds("c", "g"));
  EXPECT_FALSE(store.IsGotOver("c", "h") || store.IsGotOver("d", "g"));
  store.ClearGotOverByAds("c", "g");
  EXPECT_TRUE(store.IsGotOver("c", "g") && !store.IsGotOverByAds("c", "g"));
}

TEST_F(StoresTest, SavedBannersExpireAfterADay) {
  BannerStore& store = stores.GetBannerStore();
  EXPECT_TRUE(store.LoadBanners()->Expired());
  game->clock.date = {2026, 12, 25, 19, 5, 30};
  CloudAdsBannerCollection banners;
  banners.banners = {{.id = "b", .text = "Sail \"on\""}};
  store.SaveBanners(banners);
  EXPECT_EQ(store.LoadBanners()->banners.at(0).text, "Sail \"on\"");
  const std::pair<Date, bool> TIMES[] = {
      {{2026, 12, 26, 19, 4, 59}, false}, {{2026, 12, 26, 19, 5, 0}, true}, {{2020, 1, 1}, true}};
  for (const auto& [date, isExpired] : TIMES) {
    game->clock.date = date;
    EXPECT_EQ(store.LoadBanners()->Expired(), isExpired);
  }
  game->preferences.SetText("AdsBannersCacheKey", "{\"banners\": [");
  EXPECT_TRUE(store.LoadBanners()->Expired());
}

TEST_F(StoresTest, MissingOrDamagedFileLoadsAsAnEmptyValue) {
  using Times = std::vector<float>;
  BinaryFileStore& store = BinaryFileStore::Instance();
  EXPECT_THAT(store.Load<Times>("low-tide"), IsEmpty());
  store.Save(Times{0.1f, 2.5f, 3}, "low-tide");
  store.Save(Times{0.1f, 1e-7f}, "low-tide");
  EXPECT_THAT(store.Load<Times>("low-tide"), ElementsAre(0.1f, 1e-7f));
  EXPECT_THAT(store.Load<std::vector<std::string>>("low-tide"), IsEmpty());
  std::ofstream(folder / "data" / "low-tide.dat") << "[0.1, 2";
  EXPECT_THAT(store.Load<Times>("low-tide"), IsEmpty());
  store.Save(std::vector<std::string>{"a,b"});
  EXPECT_TRUE(std::filesystem::exists(folder / "data" / "gamedata.dat"));
  EXPECT_THROW(store.Save(Times(), "../low-tide"), std::exception);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

TEST_F(StoresTest, FileStoreWritesReadsAndDeletesOnlyFiles) {
  const FileStore& store = stores.GetFileStore();
  const std::string file = folder / "new" / "folder" / "file";
  EXPECT_EQ(store.Write(file, "longer"), file);
  EXPECT_EQ(store.Write(file,
                        "\xEF\xBB\xBF"
                        "ab\xFF"),
            file);
  EXPECT_EQ(store.ReadAllText(file), "ab\uFFFD");
  EXPECT_EQ(store.ReadAllBytes(file).size(), 6u);
  EXPECT_TRUE(store.Exists(file) && !store.Exists(folder) && !store.Exists(""));
  EXPECT_EQ(store.Write(folder, "x") + store.Write("", "x"), "");
  EXPECT_EQ(TakeErrors().size(), 2u);
  store.Delete(file);
  store.Delete(file);
  EXPECT_THROW(store.Delete(folder / "new" / "folder"), std::exception) << "only files are deleted";
  EXPECT_THROW(store.ReadAllBytes(file), std::exception);
  EXPECT_THROW(store.Delete(folder / "none" / "file"), std::exception);
}

TEST_F(StoresTest, PreferenceStoreTakesOnlyNumbersAndTexts) {
  PreferenceStore store;
  EXPECT_THROW(store.Set("key", true), std::invalid_argument);
  EXPECT_FALSE(game->preferences.Has("key"));
  store.Set("key", 5);
  EXPECT_EQ(store.Get("key", 0), 5);
  EXPECT_EQ(store.Get("other", 0.5f), 0.5f);
}

}  // namespace
