#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/platform/Fakes.h"
#include "online/FrcUpdt.h"
#include "tuning/GameConstants.h"

using testing::Contains;
using testing::ElementsAre;
using testing::Pair;

namespace {

// Tests panels that open only after certain replies of a server.
class NoticesTest : public TestGame {
 protected:
  NoticesTest() {
    WriteContent("resources/Servers.asset.json", R"({"Servers": {"country": "https://geo.test",
        "backendDomain": "back.test", "backendKey": "key", "backendSecret": "secret"}})");
    GameConstants::ONLINE_SERVICES_ENABLED = 1;
  }

  // Returns whether the component opens its panel after this reply of the server.
  bool OpensPanel(const std::string& component, const std::string& answer) {
    dynamic_cast<FakeHttp&>(*game->platform.http).replies["https://"] = {.status = 200, .body = answer};
    notice = &Build("{" + component + R"(, "children": [{"name": "Panel", "active": false}]})");
    Frames(4);
    return notice->Children().front()->IsActive();
  }
  SceneObject* notice = nullptr;
};

TEST_F(NoticesTest, NoticeIsOnlyShownInListedCountries) {
  const struct {
    const char *countries, *answer;
    bool isShown;
  } CASES[] = {{"CN", R"({"status": "success", "countryCode": "CN"})", true},
               {"FR,CN", R"({"status": "success", "countryCode": "CN"})", true},
               {"FR, CN", R"({"status": "success", "countryCode": "CN"})", false},
               {"CN", R"({"status": "success", "countryCode": "cn"})", false},
               {"CN", R"({"status": "fail", "countryCode": "CN"})", false},
               {"CN", R"({"status": "success"})", false}};
  for (const auto& [countries, answer, isShown] : CASES) {
    GameConstants::NOTICE_COUNTRIES = countries;
    EXPECT_EQ(OpensPanel(R"("NoticeContactAdmin": {"bg": "Panel"})", answer), isShown) << countries << answer;
  }
}

TEST_F(NoticesTest, UpdateNoticeIsOnlyForThisGameAndOpensItsPage) {
  const std::string component = R"("FrcUpdt": {"gShow": "Panel"})";
  const std::string update = R"({"list": [{"gameId": "%", "adsId": "FrcUpdt", "url": "https://store.test"}]})";
  const auto updateFor = [&](const char* game) { return std::string(update).replace(update.find('%'), 1, game); };
  EXPECT_FALSE(OpensPanel(component, updateFor("example.other.Android")));
  EXPECT_FALSE(OpensPanel(component, updateFor("Android")));
  EXPECT_TRUE(OpensPanel(component, updateFor("example.zarbo.Android")));
  notice->Need<FrcUpdt>().OnClick();
  EXPECT_THAT(dynamic_cast<FakeLinks&>(*game->platform.links).opened, ElementsAre("https://store.test"));
  EXPECT_THAT(dynamic_cast<FakeAnalytics&>(*game->platform.analytics).sent,
              Contains(Pair("design", Contains(Pair("id", "BannerAds:Click-FrcUpdt")))));
  EXPECT_FALSE(OpensPanel(component, "No have function")) << "the earlier reply doesn't count any more";
}

}  // namespace
