#include "ads/BannerAds.h"

#include <algorithm>

#include "ads/AdsManager.h"
#include "core/AnalyticsEvents.h"
#include "core/ImageDownloader.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"
#include "online/GSHelper.h"
#include "online/Servers.h"
#include "state/LevelController.h"
#include "tuning/GameConstants.h"
#include "tuning/RemoteConfig.h"

static constexpr const char* FULL_SCREEN = "home-fullscreen";
static constexpr const char* EVERYBODY = "Android";

namespace {

// The state that all banner places share
struct RunState {
  std::optional<std::vector<BannerData>> listBanner;  // nullopt until the list of banners has arrived
  bool isRequested = false, isFullscreenShown = false;
};
RunState run;

}  // namespace

// --- which banner ----------------------------------------------------------------------------------------------------

void BannerAds::OnLaunch() {
  run = {};
  listWeekBanner.clear();
}

void BannerAds::OnStart() {
  const bool isWanted = GameConstants::USE_CONFIG_BANNERS != 0 && GameConstants::SHOW_PROMOTION_BANNERS >= 1;
  const bool isReady = RemoteConfig::ins && RemoteConfig::ins->isLoad;
  if (!isWanted || !isReady || !isLoadFromServer) return;
  ownGameId = Servers::OWN_GAME_ID;
  if (!std::exchange(run.isRequested, true)) RequestBanners();
}

// Reads the banners from a remote value, or requests them from the backend.
void BannerAds::RequestBanners() const {
  const auto take = [](const std::optional<BannerDataList>& answer) {
    if (answer && answer->list) run.listBanner = answer->list;
  };
  if (GameConstants::FETCH_CONFIG_BANNERS >= 1 && GameConstants::ONLINE_SERVICES_ENABLED >= 1)
    take(GSHelper::ReadAdsData(RemoteConfig::GetRemoteString("banner")));
  else
    GSHelper::RQGetAdsData(ownGameId, id, take);
}

void BannerAds::OnUpdate() {
  if (isDataSet || !run.listBanner) return;
  isDataSet = true;
  CollectWeekBanners();
  if (!run.listBanner->empty()) FindBanner();
}

void BannerAds::CollectWeekBanners() {
  const std::vector<std::string> own = LevelController::ins->GetListWeekName();
  listWeekBanner.clear();
  for (const BannerData& candidate : *run.listBanner) {
    const auto isSameWeek = [&](const BannerData& other) { return other.week == candidate.week; };
    const bool isForUs = StringUtils::FoldCase(candidate.gameId).find("android") != std::string::npos;
    if (candidate.week.empty() || !isForUs || std::ranges::count(own, candidate.week) > 0) continue;
    if (std::ranges::none_of(listWeekBanner, isSameWeek)) listWeekBanner.push_back(candidate);
  }
}

const BannerData* BannerAds::Choose() const {
  const auto first = [](auto test) -> const BannerData* {
    const auto found = std::ranges::find_if(*run.listBanner, test);
    return found == run.listBanner->end() ? nullptr : &*found;
  };
  const auto isForGame = [this](const std::string& game) {
    return [this, game](const BannerData& one) { return !game.empty() && one.gameId == game && one.adsId == id; };
  };
  const auto isForWeek = [place = StringUtils::FoldCase(id)](const BannerData& one) {
    return "result-" + StringUtils::FoldCase(one.week) == place;
  };
  if (const BannerData* own = first(isForGame(ownGameId))) return own;
  if (const BannerData* week = first(isForWeek)) return week;
  return first(isForGame(EVERYBODY));
}

void BannerAds::FindBanner() {
  const BannerData* found = Choose();
  if (!found) return gShow->Hide();
  if (id == FULL_SCREEN) {
    if (std::exchange(run.isFullscreenShown, true)) return;
    AdsManager::hideBannerView(true);
  }
  gShow->Show();
  SetData(*found);
}

// --- showing it ------------------------------------------------------------------------------------------------------

// Returns a valid file name for the pictures of a banner's place. If two places get the same name, that does no harm,
// because pictures are always downloaded again before they are shown.
static std::string FileFor(std::string place) {
  std::ranges::replace_if(place, [](unsigned char c) { return !std::isalnum(c) && c != '-'; }, '_');
  return place;
}

void BannerAds::SetData(const BannerData& data) {
  banner = data;
  isDataSet = true;
  text->text = data.text;
  Download(data.imageUrl, FileFor(id), image);
  Download(data.bgUrl, FileFor(id) + "bg", imageBg);
}

// Downloads a picture for `target`, but ignores it if another banner has been chosen meanwhile.
void BannerAds::Download(const std::string& url, const std::string& file, Ref<Image> target) {
  if (!target) return;
  target->Object().Hide();
  if (url.empty()) return;
  ImageDownloader::download(url, file, "image", [=, self = Ref(this)](bool) {
    if (!self || !target || (url != self->banner.imageUrl && url != self->banner.bgUrl)) return;
    ImageDownloader::loadImage(*target, file);
  });
}

// --- taps ------------------------------------------------------------------------------------------------------------

void BannerAds::OnClick() {
  engine->platform.links->Open(banner.url);
  AnalyticsEvents::Instance().BannerAdsEvents.OnBannerClicked(id);
  Run(TrackClick(id));
}

void BannerAds::Close() {
  if (isDataSet && id == FULL_SCREEN) AdsManager::showBannerView(false);
}

static TimeData ReadDay(const HttpReply& reply) {
  const Date& local = engine->clock.date;
  TimeData day{local.year, local.month, local.day};
  if (reply.IsSuccess()) try {
      day = ReadRecord<TimeData>(reply.Text());
    } catch (const JsonError& error) {
      Log::Warning("the reply of the time service can't be read, so the device's date is used: {}", error.what());
    }
  return day;
}

// Counts taps by day. The day comes from the time service, because players' clocks are often wrong.
Routine BannerAds::TrackClick(std::string eventName) {
  if (GameConstants::ONLINE_SERVICES_ENABLED <= 0) co_return;
  const Servers& servers = Servers::Get();
  const HttpReply reply =
      co_await engine->platform.http->Send({.address = servers.time + "/api/Time/current/zone?timeZone=Europe/Amsterdam"});
  const TimeData day = ReadDay(reply);
  const std::string hit = fmt::format("{}-{}-{}-{}", eventName, day.year, day.month, day.day);
  co_await engine->platform.http->Send({.address = servers.hits + servers.hitsPath + PercentEncode(hit)});
}

void BannerAds::Describe(Type<BannerAds>& type) {
  type.Field("id", &BannerAds::id)
      .Field("gShow", &BannerAds::gShow)
      .Field("image", &BannerAds::image)
      .Field("imageBg", &BannerAds::imageBg)
      .Field("text", &BannerAds::text)
      .Field("isLoadFromServer", &BannerAds::isLoadFromServer)
      .Action("OnClick", &BannerAds::OnClick)
      .Action("Close", &BannerAds::Close);
}
REGISTER_TYPE(BannerAds);
