#include "ads/CloudAdsBannerController.h"

#include "core/CommonExtensions.h"
#include "core/StringUtils.h"
#include "online/ApplicationClient.h"
#include "state/stores/LocalRepositories.h"
#include "tuning/RemoteConfig.h"

// Loads the banners once, as soon as the remote values have arrived, unless these values switch banners off.
void CloudAdsBannerController::OnUpdate() {
  if (isRequested || !RemoteConfig::ins || !RemoteConfig::ins->isLoad) return;
  isRequested = true;
  const bool isWanted = GameConstants::USE_CONFIG_BANNERS <= 0 && GameConstants::SHOW_PROMOTION_BANNERS >= 1;
  if (isWanted && GameConstants::ONLINE_SERVICES_ENABLED >= 1) LoadBanners();
}

void CloudAdsBannerController::LoadBanners() {
  const auto saved = LocalRepositories::Instance().GetBannerStore().LoadBanners();
  if (saved->Expired())
    return ApplicationClient::Instance->adsBannerClient.GetBanners({this, &CloudAdsBannerController::OnBannersFetched},
                                                                   {this, &CloudAdsBannerController::OnBannersFetchFailed});
  Log::Info("LOAD BANNER FROM CACHE: {}", CommonExtensions::ToJson(*saved));
  OnGotBannersSuccessfully(*saved);
}

// Ignores an empty list of banners. If it were saved, no banners would be shown for a whole day.
void CloudAdsBannerController::OnBannersFetched(const CloudAdsBannerCollection* collection) {
  if (!collection || collection->banners.empty()) return;
  OnGotBannersSuccessfully(*collection);
  LocalRepositories::Instance().GetBannerStore().SaveBanners(*collection);
}

void CloudAdsBannerController::OnBannersFetchFailed() { Log::Error("Could not get banner"); }

void CloudAdsBannerController::OnGotBannersSuccessfully(const CloudAdsBannerCollection& collection) {
  Log::Info("{}", CommonExtensions::ToJson(collection));
  // Looks up all three banners before showing any: if one is broken, this throws, and none is shown.
  const std::pair<Ref<CloudAdsBannerItemController>, std::optional<CloudAdsBanner>> places[] = {
      {fullScreenAdsBanner, CloudAdsBanner::GetBanner(collection, BannerKind::HomeFullScreenAdsBanner)},
      {homeAdsBanner, CloudAdsBanner::GetBanner(collection, BannerKind::HomeAdsBanner)},
      {supportAdsBanner, CloudAdsBanner::GetBanner(collection, BannerKind::SupportAdsBanner)}};
  std::vector<std::string> ids;
  for (const auto& [item, banner] : places) {
    if (!banner) continue;
    item->Show(*banner);
    if (!banner->Id.empty()) ids.push_back(banner->Id);
  }
  if (!ids.empty())
    ApplicationClient::Instance->adsBannerClient.OnAdsBannerViewed({.rawBannerIds = StringUtils::Join(ids, ",")});
}

void CloudAdsBannerController::Describe(Type<CloudAdsBannerController>& type) {
  type.Field("fullScreenAdsBanner", &CloudAdsBannerController::fullScreenAdsBanner)
      .Field("homeAdsBanner", &CloudAdsBannerController::homeAdsBanner)
      .Field("supportAdsBanner", &CloudAdsBannerController::supportAdsBanner);
}
REGISTER_TYPE(CloudAdsBannerController);
