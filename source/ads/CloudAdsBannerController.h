#pragma once

#include "ads/CloudAdsBannerItemController.h"
#include "engine/scene/Component.h"

// Shows up to three banners for other games on a screen. They are requested from the banner service once a day, and read
// from a saved copy in between.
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
