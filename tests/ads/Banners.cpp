#include <gmock/gmock.h>

#include "TestSession.h"
#include "ads/BannerAds.h"
#include "ads/CloudAdsBannerController.h"
#include "engine/files/Preferences.h"
#include "engine/platform/BundledRemoteValues.h"
#include "engine/platform/Fakes.h"
#include "state/stores/LocalRepositories.h"
#include "tuning/GameConstants.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace {

// --- which banner of a set -------------------------------------------------------------------------------------------

class CloudBannerTest : public TestGame {
 protected:
  // Makes a set of banners from their ids and places, like "a:home-banner b:support".
  static CloudAdsBannerCollection Set(const std::string& banners, std::vector<std::string> orders = {}) {
    CloudAdsBannerCollection set;
    for (const std::string& banner : StringUtils::Split(banners, ' '))
      set.banners.push_back({.id = banner.substr(0, 1), .adsId = banner.substr(2)});
    set.bannerOrders = std::move(orders);
    return set;
  }
  static std::string Chosen(const CloudAdsBannerCollection& set) {
    const auto banner = CloudAdsBanner::GetBanner(set, BannerKind::HomeAdsBanner);
    return banner ? banner->Id : "none";
  }
};

TEST_F(CloudBannerTest, FirstUntappedBannerInOrderOfServiceIsChosen) {
  LocalRepositories::Instance().GetBannerStore().SetClicked("x");
  const struct {
    std::string banners;
    std::vector<std::string> orders;
    std::string chosen;
  } CASES[] = {
      {"s:support a:home-banner b:home-banner", {}, "a"},
      {"a:home-banner b:home-banner", {"b", "a"}, "b"},
      {"s:support x:home-banner a:home-banner", {"s", "x", "y"}, "a"},
      {"x:home-banner", {}, "none"},
      {"", {"a"}, "none"},
      {"a:home-banner q:Support", {}, "a"},  // banner "a" is chosen before the broken banner "q" is read
  };
  for (const auto& [banners, orders, chosen] : CASES) EXPECT_EQ(Chosen(Set(banners, orders)), chosen) << banners;
  EXPECT_THROW(Chosen(Set("q:Support a:home-banner")), std::runtime_error);
}

TEST_F(CloudBannerTest, EscapesInBannerTextsAreReplaced) {
  const std::pair<std::string, std::string> CASES[] = {{R"(One\nTwo\\)", "One\nTwo\\"},
                                                       {R"(\x41\u00e9\101\.\cA)",
                                                        "Aé"
                                                        "A.\x01"},
                                                       {"plain é", "plain é"}};
  for (const auto& [text, shown] : CASES) EXPECT_EQ(CloudAdsBanner({.adsId = "support", .text = text}).Content, shown);
  for (const char* broken : {"end\\", R"(\x4)", R"(\q)", R"(\9)", R"(\u12)"})
    EXPECT_THROW(CloudAdsBanner({.adsId = "support", .text = broken}), std::runtime_error) << broken;
}

// --- on the screen ---------------------------------------------------------------------------------------------------

constexpr const char* HOME = R"({"Canvas": {}, "CloudAdsBannerController": {
    "fullScreenAdsBanner": "Full", "homeAdsBanner": "Home", "supportAdsBanner": "Support"}, "children": [)";

class BannerScreenTest : public SessionTest {
 protected:
  BannerScreenTest() {
    WriteContent("resources/Servers.asset.json", R"({"Servers": {"banners": "https://banners.test/adsBanners",
        "backendDomain": "back.test", "backendKey": "key", "backendSecret": "secret"}})");
    auto& remote = dynamic_cast<BundledRemoteValues&>(*game->platform.remoteValues);
    remote.values["ISCLLAPI"] = "1";
    remote.canArrive = true;
    Build(R"({"ApplicationClient": {}, "RemoteConfig": {}})");
    Frames(3);
  }

  FakeHttp& Http() { return dynamic_cast<FakeHttp&>(*game->platform.http); }
  const std::vector<std::string>& Opened() { return dynamic_cast<FakeLinks&>(*game->platform.links).opened; }

  // Opens the home screen and waits until it is complete. Returns the texts of its banners, followed by the HTTP method of
  // each request to the banner server.
  std::string Visit() {
    Http().sent.clear();
    std::string json = HOME;
    for (const char* place : {"Full", "Home", "Support"})
      json +=
          fmt::format(R"({}{{"name": "{}", "active": false, "Text": {{}}, "Image": {{}}, "ImageLoader": {{"rawImage": "."}},
          "CloudAdsBannerItemController": {{"iconLoader": ".", "backgroundLoader": ".", "content": "."}}}})",
                      json.ends_with('[') ? "" : ",", place);
    if (home) home->DestroyNow();
    home = &Build(json + "]}");
    Frames(3);
    std::string seen;
    for (const auto& child : home->Children())
      if (!child->Need<Text>().text.empty()) seen += child->Need<Text>().text + " ";
    for (const HttpRequest& request : Http().sent)
      if (request.address.find("banners.test") != std::string::npos) seen += request.method + " ";
    return seen;
  }
  SceneObject* home = nullptr;

  // Returns the text of the banner at a place, or "hidden".
  std::string ShownAt(const std::string& id, bool asks) {
    SceneObject& object = Build(fmt::format(R"({{"Canvas": {{}}, "BannerAds": {{"id": "{}", "gShow": "Show", "text": "Show",
        "isLoadFromServer": {}}}, "children": [{{"name": "Show", "active": false, "Text": {{}}}}]}})",
                                            id, asks));
    Frames(4);
    const SceneObject& shown = *object.Children().front();
    return shown.IsActive() ? shown.Need<Text>().text : "hidden";
  }
};

TEST_F(BannerScreenTest, BannersAreRequestedDailyAndHiddenOnceTapped) {
  Http().replies["https://banners.test"] = {.status = 200, .body = R"({"banners": [
      {"id": "f", "adsId": "home-fullscreen", "text": "Full", "url": "https://game.test", "imageUrl": "https://x.test"},
      {"id": "h", "adsId": "home-banner", "text": "Home"}]})"};
  game->clock.SetDate({2026, 6, 20, 20, 0, 0});
  EXPECT_EQ(Visit(), "Full Home GET POST ");
  EXPECT_THAT(Http().sent.at(1).body, HasSubstr(R"("rawBannerIds":"f,h")"));
  home->GetBelow<CloudAdsBannerItemController>(SceneObject::Search::ALL)->OnClick();
  EXPECT_THAT(Opened(), ElementsAre("https://game.test"));
  game->clock.SetDate({2026, 6, 21, 19, 59, 0});
  EXPECT_EQ(Visit(), "Home POST ");
  game->clock.SetDate({2026, 6, 21, 20, 0, 0});
  EXPECT_EQ(Visit(), "Home GET POST ");
}

TEST_F(BannerScreenTest, FailedRequestIsNotSavedAsBannersOfTheDay) {
  const HttpReply FAILURES[] = {{.status = 500, .body = R"({"error": "later"})"}, {.status = 200}, {.error = "gone"}};
  for (const HttpReply& reply : FAILURES) {
    Http().replies["https://banners.test"] = reply;
    EXPECT_EQ(Visit(), "GET ");
  }
  EXPECT_FALSE(game->preferences.Has("AdsBannersCacheKey"));
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("Connection error!!!"), HasSubstr("Could not get banner")));
}

// All banners in this test come from one list on the backend server. The game must download the list only once, although it
// looks for banners several times.
TEST_F(BannerScreenTest, EachPlaceShowsItsBannerAndNewWeeksAreListed) {
  GameConstants::USE_CONFIG_BANNERS = 1;
  Http().replies["https://key.LIVE.back.test"] = {.status = 200, .body = R"({"list": [
      {"gameId": "Android", "adsId": "door", "text": "for everybody"},
      {"gameId": "example.zarbo.Android", "adsId": "door", "text": "for us"},
      {"gameId": "x.Android", "adsId": "w", "week": "bonus", "text": "first"},
      {"gameId": "ANDROID", "adsId": "w", "week": "Bonus"}, {"gameId": "ANDROID", "adsId": "w", "week": "bonus"},
      {"gameId": "ios", "adsId": "w", "week": "extra"}, {"gameId": "Android", "adsId": "w", "week": "S0"}]})"};
  EXPECT_EQ(ShownAt("door", true), "for us");
  EXPECT_EQ(ShownAt("door", false), "for everybody");
  EXPECT_EQ(ShownAt("result-BONUS", true), "first");
  EXPECT_EQ(ShownAt("window", true), "hidden");
  EXPECT_EQ(Http().sent.size(), 1u);
  std::vector<std::string> weeks;
  for (const BannerData& banner : WeekBanners::listWeekBanner) weeks.push_back(banner.week);
  EXPECT_THAT(weeks, ElementsAre("bonus", "Bonus"));
}

TEST_F(BannerScreenTest, BannerListCanComeFromRemoteValues) {
  GameConstants::USE_CONFIG_BANNERS = GameConstants::FETCH_CONFIG_BANNERS = 1;
  auto& remote = dynamic_cast<BundledRemoteValues&>(*game->platform.remoteValues);
  remote.values["banner"] = R"({"list": [{"gameId": "Android", "adsId": "door", "text": "for everybody"}]})";
  EXPECT_EQ(ShownAt("door", true), "for everybody");
  EXPECT_THAT(Http().sent, IsEmpty());
}

}  // namespace
