#include "LoopbackServer.h"
#include "TestGame.h"
#include "ads/BannerAds.h"
#include "core/ImageDownloader.h"
#include "engine/files/Files.h"
#include "engine/files/Preferences.h"
#include "engine/platform/CurlHttp.h"
#include "engine/platform/PlatformServices.h"
#include "online/ApplicationClient.h"
#include "online/GSHelper.h"
#include "online/GeoCountry.h"
#include "online/NetworkConnectionStatus.h"
#include "tuning/GameConstants.h"

namespace {

// Sends all requests of the game to the test server. `manner` chooses its reply, for example "good" or "missing".
class DivertedHttp : public CurlHttp {
 public:
  explicit DivertedHttp(std::string server) : CurlHttp("Otter/1.0"), server(std::move(server)) {}
  std::string manner = "good";

 protected:
  void Begin(const std::shared_ptr<HttpTransfer>& transfer) override {
    HttpRequest& request = transfer->request;
    const std::string target = request.address.substr(request.address.find("//") + 2);
    request.address = (manner == "refused" ? "http://127.0.0.1:1/" : server + "/" + manner + "/") + target;
    if (manner == "silent") request.mostSeconds = 0.2;
    request.mostBytes = 50'000;
    CurlHttp::Begin(transfer);
  }

 private:
  const std::string server;
};

class RequestsTest : public TestGame {
 protected:
  RequestsTest() {
    WriteContent("resources/Servers.asset.json", R"({"Servers": {
        "support": "https://help.test/supporter", "supportToken": "support-token",
        "banners": "https://banners.test/adsBanners", "bannersToken": "banners-token",
        "backendDomain": "back.test", "backendKey": "key", "backendSecret": "secret", "backup": "https://spare.test",
        "country": "http://geo.test", "checkNetworkURL": "https://any.test", "time": "https://time.test",
        "hits": "https://hits.test"}})");
    auto diverted = std::make_unique<DivertedHttp>(server.address);
    http = diverted.get();
    game->platform.http = std::move(diverted);
    game->preferences.SetText("device_id", "it's me");
    GameConstants::ONLINE_SERVICES_ENABLED = 1;
    services = &Build(R"({"ApplicationClient": {}, "NetworkConnectionStatus": {}})");
    Frames(1);
  }

  SupporterClient& Support() { return services->Need<ApplicationClient>().supporterClient; }
  AdsBannerClient& Banners() { return services->Need<ApplicationClient>().adsBannerClient; }
  void WaitForReplies() {  // the game's clock is stopped meanwhile
    while (game->routines.Count() > 0) Frames(1, 0);
  }

  const LoopbackServer server;
  DivertedHttp* http = nullptr;
  SceneObject* services = nullptr;
};

struct ReplyReader : Component {
  Routine Fetch(std::string address) {
    HttpReply reply = co_await engine->platform.http->Send({.address = address});
    body = reply.body;
  }
  std::string body;
  static void Describe(Type<ReplyReader>&) {}
};
REGISTER_TYPE(ReplyReader);

TEST_F(RequestsTest, EachRequestHasItsAddressHeadersAndBody) {
  const std::string us = R"("deviceId":"it's me","gamePackageId":"example.zarbo","os":"android")";
  const std::string json = "Content-Type: application/json\n";
  const std::string support = "cloudToken: support-token\n", banners = "cloudToken: banners-token\n";
  const std::string back =
      "POST /good/key.LIVE.back.test/callback/key/SS/secret\nContent-Type: application/json;charset=utf-8\n";
  const auto nobody = [](auto&&...) {};
  const struct {
    std::function<void()> act;
    std::string received;
  } CASES[] = {
      {[&] { Support().GetUserInformation({}, {}); },
       "GET /good/help.test/supporter/user-information?os=android&deviceId=it%27s%20me&gamePackageId=example.zarbo\n" +
           support},
      {[&] {
         FollowUsRequest request;
         request.email = "ö@pier.sea";
         Support().FollowUs(request, {}, {});
       },
       "POST /good/help.test/supporter/follow-us\n" + support + json + "{" + us + R"(,"email":"ö@pier.sea"})"},
      {[&] {
         SendFeedbackRequest request;
         request.feedback.type = static_cast<int>(FeedbackType::NewFeature);
         request.feedback.email = "a@b.cd";
         request.feedback.content = "More \"fish\"!";
         Support().SendFeedback(request, {}, {});
       },
       "POST /good/help.test/supporter/feedback\n" + support + json +
           R"({"feedback":{"userId":"it's me","type":2,"gamePackageId":"example.zarbo","email":"a@b.cd",)"
           R"("content":"More \"fish\"!"}})"},
      {[&] { Support().Subscribe({}, {}); }, "POST /good/help.test/supporter/subscribe\n" + support + json + "{" + us + "}"},
      {[&] { Support().Unsubscribe({}, {}); },
       "POST /good/help.test/supporter/unsubscribe\n" + support + json + "{" + us + "}"},
      {[&] { Banners().GetBanners({}, {}); },
       "GET /good/banners.test/adsBanners?gamePackageId=example.zarbo&os=android\n" + banners},
      {[&] { Banners().OnAdsBannerViewed({.rawBannerIds = "a,b"}); },
       "POST /good/banners.test/adsBanners/view\n" + banners + json +
           R"({"rawBannerIds":"a,b","gamePackageId":"example.zarbo","os":"android"})"},
      {[&] { Banners().OnAdsBannerClicked({.bannerId = "a"}); },
       "POST /good/banners.test/adsBanners/click\n" + banners + json +
           R"({"bannerId":"a","gamePackageId":"example.zarbo","os":"android"})"},
      {[&] { GSHelper::RQGetAdsData("game", "place", nobody); },
       back + R"({"get_banner_ads":true,"gameId":"game","adsId":"place"})"},
      {[&] {
         GameConstants::USE_BACKUP_SERVER = 1;
         GSHelper::RQGetAdsData("game", "place", nobody);
       },
       "GET /good/spare.test/ads_master.json\nContent-Type: application/json;charset=utf-8\n"
       R"({"get_banner_ads":true,"gameId":"game","adsId":"place"})"},
      {[&] { GSHelper::RQGetSongData("abc", nobody); }, back + R"({"get_song_data":true,"song_id":"abc"})"},
      {[&] { GSHelper::RQGetAllSongData(3, 4, nobody); }, back + R"({"get_all_song_data":true,"version":3,"id":4})"},
      {[&] { Build(R"({"FrcUpdt": {}})"); },
       back + R"({"get_banner_ads":true,"gameId":"example.zarbo.Android","adsId":"FrcUpdt"})"},
      {[&] { services->Need<NetworkConnectionStatus>().Run(GeoCountry::GetCurrentGeoCountry(nobody)); },
       "GET /good/geo.test/json\n"},
      {[&] { services->Need<NetworkConnectionStatus>().checkNetwork({}); }, "GET /good/any.test\n"},
      {[&] {
         game->clock.SetDate({2024, 3, 5});
         http->manner = "error";
         auto& place = Build(R"({"BannerAds": {"id": "result-FISH MARKET"}})").Need<BannerAds>();
         place.OnClick();
       },
       "GET /error/time.test/api/Time/current/zone?timeZone=Europe/Amsterdam\n\n"
       "GET /error/hits.test/hit/quiloth/result-FISH%20MARKET-2024-3-5\n"},
  };
  ReplyReader& reader = services->Add<ReplyReader>();
  for (const auto& [act, received] : CASES) {
    http->manner = "good";
    act();
    Frames(1);
    WaitForReplies();
    http->manner = "received";
    reader.Run(reader.Fetch("https://any"));  // asks the test server what it has received
    WaitForReplies();
    EXPECT_EQ(reader.body, received);
  }
  TakeErrors();  // one is expected, because the banner in the last case has no link to open
}

// Whatever the server replies, each request calls back exactly once, with the right result. There are two exceptions: the
// country request doesn't call back if the reply isn't JSON, and the poster's download only calls back if it succeeds.
TEST_F(RequestsTest, EachReplyLeadsToTheRightCallback) {
  const struct {
    const char* manner;
    std::map<std::string, std::string> told;
  } CASES[] = {
      {"good",
       {{"help", "record"}, {"ads", "list"}, {"chart", "yes"}, {"songs", "yes"}, {"country", "yes XY"}, {"net", "yes"}}},
      {"missing",
       {{"help", "record"}, {"ads", "no list"}, {"chart", "no"}, {"songs", "yes"}, {"country", "no "}, {"net", "no"}}},
      {"error",
       {{"help", "no record"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"country", "no "}, {"net", "no"}}},
      {"empty", {{"help", "no record"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"net", "yes"}}},
      {"unreadable", {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "yes"}, {"net", "yes"}}},
      {"refused",
       {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"country", "no "}, {"net", "no"}}},
      {"silent", {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"country", "no "}, {"net", "no"}}},
      {"cut", {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"country", "no "}, {"net", "no"}}},
      {"large", {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "no"}, {"country", "no "}, {"net", "no"}}},
      {"picture",
       {{"help", "failed"}, {"ads", "none"}, {"chart", "no"}, {"songs", "yes"}, {"net", "yes"}, {"poster", "yes"}}},
  };
  for (const auto& [manner, expected] : CASES) {
    SCOPED_TRACE(manner);
    http->manner = manner;
    game->files.Write("tune.json", "old");
    game->files.Write("poster", "old");
    std::map<std::string, std::string> told;
    const auto say = [&](const std::string& who) { return [&told, who](bool yes) { told[who] += yes ? "yes" : "no"; }; };
    auto& network = services->Need<NetworkConnectionStatus>();
    Support().GetUserInformation(
        {services, [&](const GetUserInformationResponse* answer) { told["help"] += answer ? "record" : "no record"; }},
        {services, [&] { told["help"] += "failed"; }});
    GSHelper::RQGetAdsData("game", "place", [&](const std::optional<BannerDataList>& answer) {
      told["ads"] += !answer ? "none" : answer->list ? "list" : "no list";
    });
    GSHelper::RQGetSongData("tune", say("chart"));
    GSHelper::RQGetAllSongData(1, 1, say("songs"));
    network.Run(GeoCountry::GetCurrentGeoCountry(
        [&](bool success, const std::string& code) { told["country"] += (success ? "yes " : "no ") + code; }));
    network.checkNetwork({services, say("net")});
    ImageDownloader::download("https://pictures.test/a.jpg", "poster", "image", say("poster"));
    WaitForReplies();
    EXPECT_EQ(told, expected);
    EXPECT_EQ(ImageDownloader::loadText("tune.json") == "old", told["chart"] == "no");
    EXPECT_EQ(ImageDownloader::loadText("poster") == "old", told["poster"].empty());
    EXPECT_FALSE(TakeErrors().empty());  // no reply suits all requests, so at least one of them fails
  }
  EXPECT_EQ(ImageDownloader::loadSprite("poster")->size, glm::vec2(30, 20));
  EXPECT_EQ(game->preferences.GetText("song_info_s1"), R"({"song_id":"s1","name":"One"})");
}

TEST_F(RequestsTest, NothingIsSentWhileOnlineServicesAreOff) {
  GameConstants::ONLINE_SERVICES_ENABLED = 0;
  const auto fail = [](auto&&...) { ADD_FAILURE() << "a callback was called"; };
  EXPECT_FALSE(Support().Subscribe({services, fail}, {services, fail}).IsRunning());
  GSHelper::RQGetAdsData("game", "place", fail);
  GSHelper::RQGetSongData("tune", fail);
  services->Need<ApplicationClient>().Run(GeoCountry::GetCurrentGeoCountry(fail));
  Build(R"({"FrcUpdt": {}})");
  Frames(2);
  EXPECT_EQ(game->routines.Count(), 0u);
}

TEST_F(RequestsTest, NetworkCountsAsLostAfterThreeFailedChecks) {
  auto& network = services->Need<NetworkConnectionStatus>();
  network.checkNetworkTime = 1;
  network.SetActive(true);
  const auto check = [&](const char* manner) {
    http->manner = manner;
    Wait(1.1);
    WaitForReplies();
    return network.isConnected;
  };
  EXPECT_TRUE(check("refused"));
  EXPECT_TRUE(check("refused"));
  EXPECT_TRUE(check("good"));
  EXPECT_TRUE(check("refused"));
  EXPECT_TRUE(check("refused"));
  EXPECT_FALSE(check("refused"));
  EXPECT_FALSE(network.isActive);
  network.SetActive(true);
  EXPECT_TRUE(check("good"));
}

}  // namespace
