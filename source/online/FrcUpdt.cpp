#include "online/FrcUpdt.h"

#include <algorithm>

#include "core/AnalyticsEvents.h"
#include "core/CommonExtensions.h"
#include "engine/platform/PlatformServices.h"
#include "online/GSHelper.h"
#include "online/GSRestAPI.h"
#include "online/Servers.h"
#include "tuning/GameConstants.h"

static constexpr const char* ADS_ID = "FrcUpdt";

void FrcUpdt::OnStart() {
  if (GameConstants::ONLINE_SERVICES_ENABLED < 1) return;
  const std::string request = GSHelper::AdsRequest(Servers::OWN_GAME_ID, ADS_ID).Write();
  Run(GSRestAPI::SendRequest(request, [this](const HttpReply& reply) { OnAdsDataReceived(reply.Text()); }, {}));
}

void FrcUpdt::OnAdsDataReceived(const std::string& text) {
  const std::optional<BannerDataList> answer = GSHelper::ReadAdsData(text);
  if (!answer) return;
  if (answer->list) listBanner = *answer->list;
  const auto isMeant = [](const BannerData& entry) { return entry.gameId == Servers::OWN_GAME_ID && entry.adsId == ADS_ID; };
  const auto order = std::ranges::find_if(listBanner, isMeant);
  if (order != listBanner.end()) SetData(*order);
}

void FrcUpdt::SetData(const BannerData& entry) {
  Log::Info("Force update {}", CommonExtensions::ToJson(entry));
  url = entry.url;
  gShow->Show();
}

void FrcUpdt::OnClick() {
  engine->platform.links->Open(url);
  AnalyticsEvents::Instance().BannerAdsEvents.OnBannerClicked(ADS_ID);
}

void FrcUpdt::Describe(Type<FrcUpdt>& type) { type.Field("gShow", &FrcUpdt::gShow).Action("OnClick", &FrcUpdt::OnClick); }
REGISTER_TYPE(FrcUpdt);
