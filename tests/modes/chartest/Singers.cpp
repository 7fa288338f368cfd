#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "modes/chartest/CharacterDetailUI.h"
#include "modes/chartest/CharacterItemUI.h"
#include "scenes/OnLaunch.h"
#include "songlist/SongUI.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

// Tests the real screen on which players choose a singer.
class SingersTest : public TestGame {
 protected:
  SingersTest() : TestGame(true) {
    OnLaunch(*game);
    Frames(2);
    dynamic_cast<FakeAds&>(*game->platform.ads).mode = FakeAds::Mode::COLLECT;
  }
  void Open() {
    game->scenes.Load("CharacterSelect");
    Frames(3);
  }
  static std::vector<CharacterData>& Cast() { return LevelController::ins->characterConfig->characterData; }
  CharacterItemUI& Item(const std::string& id) {
    for (CharacterItemUI* item : game->world.FindAll<CharacterItemUI>())
      if (Cast().at(static_cast<size_t>(item->id)).characterID == id) return *item;
    throw std::runtime_error("there is no singer " + id);
  }
  // Returns the singer's songs. A locked one is followed by its price in advertisements, as in "low-tide, foghorn x1".
  std::vector<std::string> SongsOf(const std::string& id) {
    Item(id).ShowCharacterDetail();
    Frames(1);
    std::vector<std::string> songs;
    for (const SongUI* row : CharacterDetailUI::ins->listSongContainer->AllBelow<SongUI>())
      songs.push_back(row->song->id + (row->unlockGroup->IsActive() ? "" : " " + row->numAdsRemainText->text));
    return songs;
  }
};

TEST_F(SingersTest, EachSingerHasSongsWithTheirOwnPrices) {
  Cast().at(0).songIds = {"low-tide", "foghorn"};
  Cast().at(1).songIds = {"foghorn", "low-tide"};
  Open();
  EXPECT_THAT(SongsOf("otter"), ElementsAre("low-tide", "foghorn x1"));
  EXPECT_THAT(SongsOf("gull"), ElementsAre("foghorn", "low-tide x1"));
  Item("heron").UnlockCharacter();
  Frames(60);
  EXPECT_THAT(SongsOf("gull"), ElementsAre("foghorn", "low-tide x3"))
      << "each unlocked song must raise the price of the others";
  Open();
  EXPECT_THAT(SongsOf("heron").front(), Cast().at(3).songIds.front()) << "the singer's first song must stay unlocked";
}

TEST_F(SingersTest, MissingSongsAndSingersAreLeftOut) {
  Cast().at(3).songIds.clear();
  Cast().at(0).songIds = {"never-written", "low-tide"};
  Cast().at(1).characterID = "newcomer";
  Open();
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("newcomer is left out: there is no Looks/newcomer/Seat")));
  Item("heron").UnlockCharacter();
  Frames(60);
  EXPECT_TRUE(PlayerStats::IsCharacterUnlocked("heron"));
  EXPECT_THAT(SongsOf("heron"), ElementsAre());
  EXPECT_THAT(SongsOf("otter"), ElementsAre("low-tide x1"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("never-written")));
}

}  // namespace
