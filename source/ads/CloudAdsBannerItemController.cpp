#include "ads/CloudAdsBannerItemController.h"

#include "core/AnalyticsEvents.h"
#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/SceneObject.h"

void CloudAdsBannerItemController::Show(const CloudAdsBanner& newBanner) {
  Log::Info("SHOW Banner: {}", newBanner.Id);
  banner = newBanner;
  content->text = newBanner.Content;
  Object().Show();
}

void CloudAdsBannerItemController::OnStart() {
  if (!banner) return;
  iconLoader->LoadFromUrlWithoutCache(banner->IconUrl);
  if (banner->HasBackground()) backgroundLoader->LoadFromUrlWithoutCache(banner->BackgroundUrl);
}

void CloudAdsBannerItemController::OnClick() {
  banner.value().OnClick();
  engine->platform.links->Open(banner->GameUrl);
  AnalyticsEvents::Instance().BannerAdsEvents.OnBannerClicked(banner->AdsId);
}

void CloudAdsBannerItemController::Describe(Type<CloudAdsBannerItemController>& type) {
  type.Field("iconLoader", &CloudAdsBannerItemController::iconLoader)
      .Field("backgroundLoader", &CloudAdsBannerItemController::backgroundLoader)
      .Field("content", &CloudAdsBannerItemController::content)
      .Action("OnClick", &CloudAdsBannerItemController::OnClick);
}
REGISTER_TYPE(CloudAdsBannerItemController);
