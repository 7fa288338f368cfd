#include "stage/AssetDeliveryDownload.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class AssetDeliveryDownloadTest : public TestGame {
 protected:
  AssetDeliveryDownloadTest() {
    game->platform.packs = std::make_unique<FakePacks>();
    WriteContent("resources/packs/moon-bay/jelly-waltz.json", "{}");
    WriteContent("resources/secret.json", "{}");
  }
  FakePacks& Server() { return dynamic_cast<FakePacks&>(*game->platform.packs); }
  AssetDeliveryDownload& packs = *AssetDeliveryDownload::Instance();

  static Song Of(const std::string& week) {
    Song song;
    song.weekId = week;
    return song;
  }
};

TEST_F(AssetDeliveryDownloadTest, DownloadShowsProgressAndProvidesStages) {
  packs.LoadPack(Of("moon-bay"));
  EXPECT_EQ(packs.statusText, "Downloading data...0%");
  Server().requests[0].progress(0.999f);
  EXPECT_EQ(packs.statusText, "Downloading data...99%");
  EXPECT_FALSE(packs.isDone);
  Server().requests[0].arrived(true);
  EXPECT_TRUE(packs.isDone && packs.HasLoadedMap());
  EXPECT_EQ(packs.weekId, "moon-bay");
  EXPECT_TRUE(packs.LoadMap("jelly-waltz"));
  EXPECT_FALSE(packs.LoadMap("spring-tide"));
  EXPECT_FALSE(packs.LoadMap("../../secret"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("secret")));
}

TEST_F(AssetDeliveryDownloadTest, RepliesToEarlierRequestsAreIgnored) {
  packs.LoadPack(Of("moon-bay"));
  packs.LoadPack(Of("lighthouse"));
  Server().requests[0].arrived(true);
  EXPECT_FALSE(packs.isDone);
  Server().requests[1].arrived(false);
  EXPECT_TRUE(packs.isDone);
  EXPECT_FALSE(packs.HasLoadedMap());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Couldn't load pack lighthouse")));
}

TEST_F(AssetDeliveryDownloadTest, PresentPackIsReadyImmediately) {
  Server().present = {"moon-bay"};
  packs.LoadPack(Of("moon-bay"));
  EXPECT_TRUE(packs.isDone && packs.HasLoadedMap());
}

}  // namespace
