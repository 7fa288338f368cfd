#include "engine/platform/PlatformServices.h"

#include <gmock/gmock.h>

#include <thread>

#include "TestGame.h"
#include "engine/files/Files.h"
#include "engine/platform/Fakes.h"
#include "engine/platform/LocalAnalytics.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"
#include "players/Rehearsal.h"

using testing::ElementsAre;
using testing::HasSubstr;
using Mode = FakeAds::Mode;

namespace {

struct Shop : Component {
  std::vector<bool> loads;
  std::vector<AdResult> results;
  void OnLoaded(bool loaded) { loads.push_back(loaded); }
  void OnEnded(AdResult result) { results.push_back(result); }
  static void Describe(Type<Shop>&) {}
};
REGISTER_TYPE(Shop);

class PlatformServicesTest : public TestGame {
 protected:
  Shop& shop = Build(R"({"Shop": {}})").Need<Shop>();
  FakeAds& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
};

TEST_F(PlatformServicesTest, CallbacksRunLaterUnlessTheReceiverIsDestroyed) {
  std::thread([this] { game->platform.CallLater([this] { shop.OnLoaded(true); }); }).join();
  game->platform.CallLater([] { throw std::runtime_error("nobody home"); });
  ads.Start({}, {&shop, &Shop::OnLoaded});
  EXPECT_TRUE(shop.loads.empty());
  Frames(2);
  EXPECT_THAT(shop.loads, ElementsAre(true, true));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("nobody home")));

  game->platform.review->Ask({&shop, &Shop::OnLoaded});
  shop.Object().DestroyNow();
  Frames(2);
}

TEST_F(PlatformServicesTest, LocalAnalyticsBeginsANewFileWhenItIsFull) {
  LocalAnalytics analytics;
  for (const char* id : {"a", "b"}) analytics.Send("design", {{"id", id}});
  const std::string line = fmt::format(R"({{"time":{},"event":"design","id":)", game->clock.unix);
  EXPECT_EQ(game->files.Read(LocalAnalytics::NAME), line + "\"a\"}\n" + line + "\"b\"}\n");
  game->files.Write(LocalAnalytics::NAME, std::string(LocalAnalytics::MOST_BYTES + 1, ' '));
  analytics.Send("design", {{"id", "c"}});
  EXPECT_EQ(game->files.Read(LocalAnalytics::NAME), line + "\"c\"}\n");
}

TEST_F(PlatformServicesTest, FakeAdsEndAsTheirModeSays) {
  const struct {
    Mode mode;
    AdKind kind;
    bool isLoaded;
    AdResult result;
  } CASES[] = {
      {Mode::COLLECT, AdKind::REWARDED, true, AdResult::COLLECTED},
      {Mode::COLLECT, AdKind::INTERSTITIAL, false, AdResult::FAILED},
      {Mode::SKIP, AdKind::REWARDED, true, AdResult::SKIPPED},
      {Mode::FAIL, AdKind::REWARDED, false, AdResult::FAILED},
      {Mode::ALL_KINDS, AdKind::REWARDED_INTERSTITIAL, true, AdResult::COLLECTED},
      {Mode::ALL_KINDS, AdKind::INTERSTITIAL, true, AdResult::CLOSED},
      {Mode::CARD, AdKind::INTERSTITIAL, false, AdResult::FAILED},
      {Mode::CARD, AdKind::BANNER, false, AdResult::FAILED},
      {Mode::CARD, AdKind::APP_OPEN, false, AdResult::FAILED},
  };
  for (const auto& expected : CASES) {
    ads.mode = expected.mode;
    ads.Load(expected.kind, "unit", {&shop, &Shop::OnLoaded});
    Frames(1);
    EXPECT_EQ(ads.IsLoaded(expected.kind, "unit"), expected.isLoaded);
    ads.Show(expected.kind, "unit", {&shop, &Shop::OnEnded});
    EXPECT_FALSE(ads.IsLoaded(expected.kind, "unit")) << "an ad can only be shown once";
    Frames(2);
    EXPECT_THAT(std::exchange(shop.loads, {}), ElementsAre(expected.isLoaded));
    EXPECT_THAT(std::exchange(shop.results, {}), ElementsAre(expected.result));
  }
  EXPECT_EQ(ads.shown.size(), std::size(CASES));
}

// Tests the game's own advertisement, a postcard, with the real content.
class HouseAdTest : public TestGame {
 protected:
  HouseAdTest() : TestGame(true) {}

  void ShowCard() {
    game->platform.ads->Load(AdKind::REWARDED, "unit", nullptr);
    Frames(1);
    game->platform.ads->Show(AdKind::REWARDED, "unit", {&shop, &Shop::OnEnded});
    Frames(2);
  }
  void Tap(const std::string& what) {
    game->input.Press(1, VisibleMiddle(*FindVisible(what)));
    game->input.Lift(1);
    Frames(4);
  }

  SceneObject& scene = Build(R"({"Shop": {}, "Camera": {}, "children": [{"Canvas": {"order": 500}, "children": [
      {"name": "Below", "anchor": "stretch", "size": [0, 0], "Image": {}}]}]})");
  Shop& shop = scene.Need<Shop>();
};

TEST_F(HouseAdTest, RewardCanBeCollectedAfterSomeSeconds) {
  game->clock.scale = 0;
  ShowCard();
  Wait(2);
  Tap("Collect");
  EXPECT_TRUE(shop.results.empty()) << "the button can't be pressed yet";
  Wait(3.5);
  Tap("Collect");
  EXPECT_THAT(shop.results, ElementsAre(AdResult::COLLECTED));
  EXPECT_FALSE(game->world.FindObject("HouseAd"));
}

TEST_F(HouseAdTest, CanBeSkippedAtOnceAndSurvivesSceneLoads) {
  scene.KeepAcrossScenes();
  ShowCard();
  game->world.DestroyScene();
  Tap("Skip");
  EXPECT_THAT(shop.results, ElementsAre(AdResult::SKIPPED));
}

TEST_F(PlatformServicesTest, RemoteValuesAreReadFromTheirFile) {
  EXPECT_TRUE(game->platform.remoteValues->Values().empty());
  game->platform.remoteValues->Fetch({&shop, &Shop::OnLoaded});
  Frames(1);
  EXPECT_THAT(shop.loads, ElementsAre(false));

  WriteContent("remote-values.json", R"({"MAXHEL": 30, "DTPMUSIC": 0.05, "LIST": "a,b"})");
  game = nullptr;
  Restart();
  const std::map<std::string, std::string> expected = {{"MAXHEL", "30"}, {"DTPMUSIC", "0.05"}, {"LIST", "a,b"}};
  EXPECT_EQ(game->platform.remoteValues->Values(), expected);

  WriteContent("remote-values.json", R"({"MAXHEL": )");
  Restart();
  EXPECT_TRUE(game->platform.remoteValues->Values().empty());
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("remote-values.json: line 1")));
}

TEST_F(PlatformServicesTest, RehearsalSetsRemoteValuesAndTheModeOfAds) {
  game = nullptr;
  WriteContent("play", "remote OLSBT 3\nads skip\nwait 0.1\n");
  Rehearsal play(folder / "content/play");
  play.Settings().content = folder / "content";
  play.beforeFrame = [] {
    EXPECT_EQ(engine->platform.remoteValues->Values().at("OLSBT"), "3");
    EXPECT_EQ(dynamic_cast<FakeAds&>(*engine->platform.ads).mode, Mode::SKIP);
  };
  EXPECT_TRUE(play.Play());
  EXPECT_EQ(play.GetCost().frames, 6);
}

TEST_F(PlatformServicesTest, OnlyFoldersInPacksCountAsPacks) {
  WriteContent("resources/packs/moon-bay/jelly-waltz.json", "{}");
  WriteContent("resources/secret/key.json", "{}");
  PackDelivery& packs = *game->platform.packs;
  for (const auto& [pack, isPresent] : {std::pair("moon-bay", true), {"pier", false}, {"../secret", false}, {"", false}}) {
    EXPECT_EQ(packs.IsPresent(pack), isPresent) << pack;
    packs.Fetch(pack, nullptr, {&shop, &Shop::OnLoaded});
    Frames(1);
    EXPECT_EQ(shop.loads.back(), isPresent) << pack;
  }
}

TEST_F(PlatformServicesTest, OnlySafeWebAndMailLinksAreOpened) {
  LinkOpener& links = *game->platform.links;
  const std::vector<std::string> good = {"https://example.org/a?b=c&d=$(ls)", "HTTP://example.org",
                                         "mailto:otter@example.org", "mailto:otter@example.org?subject=Hello&body=There"};
  for (const std::string& address : good) EXPECT_TRUE(links.Open(address)) << address;
  for (const std::string bad :
       {"", "file:///etc/passwd", "javascript:alert(1)", "--help", "https://", "http://a b", "https://a\n--help",
        " https://example.org", "mailto:a@example.org?subject=a&Attach=/etc/passwd", "mailto:a@example.org?%61ttach=b"})
    EXPECT_FALSE(links.Open(bad)) << bad;
  EXPECT_EQ(dynamic_cast<FakeLinks&>(links).opened, good);
  EXPECT_EQ(TakeErrors().size(), 10u);
}

TEST_F(PlatformServicesTest, HapticsDoNothingWhenTheyAreOff) {
  auto& haptics = dynamic_cast<FakeHaptics&>(*game->platform.haptics);
  haptics.Play(Haptics::Pulse::MEDIUM);
  haptics.isOn = false;
  haptics.Play(Haptics::Pulse::FAILURE);
  EXPECT_THAT(haptics.played, ElementsAre(Haptics::Pulse::MEDIUM));
}

}  // namespace
