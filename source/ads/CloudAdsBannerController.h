#pragma once

#include "ads/CloudAdsBannerItemController.h"
#include "engine/scene/Component.h"

// The banners of a screen for other games, up to three. They come from the banner service once a day, and from what was
// saved of it in between.
class CloudAdsBannerController : public Component {
 public:
  Ref<CloudAdsBannerItemController> fullScreenAdsBanner, homeAdsBanner, supportAdsBanner;

  void OnUpdate() override;
  static void Describe(Type<CloudAdsBannerController>& type);

 private:
  void LoadBanners();
  void OnBannersFetched(const CloudAdsBannerCollection* collection);
  void OnBannersFetchFailed();
  void OnGotBannersSuccessfully(const CloudAdsBannerCollection& collection);

  bool isRequested = false;
};
