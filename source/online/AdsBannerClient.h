#pragma once

#include <string>

#include "online/CloudClientBase.h"
#include "online/Servers.h"
#include "state/stores/CloudAdsBannerCollection.h"

struct OnAdsBannerClickedRequest {
  std::string bannerId;
  std::string gamePackageId = Servers::PACKAGE_ID, os = "android";

  static void Describe(Type<OnAdsBannerClickedRequest>& type);
};

struct OnAdsBannerViewedRequest {
  std::string rawBannerIds;  // ids of the banners that were shown: "a,b"
  std::string gamePackageId = Servers::PACKAGE_ID, os = "android";

  static void Describe(Type<OnAdsBannerViewedRequest>& type);
};

// The client of the banner service: gets the banners that advertise other games, and reports which were seen and tapped.
class AdsBannerClient : public CloudClientBase {
 public:
  using CloudClientBase::CloudClientBase;

  void GetBanners(Callback<const CloudAdsBannerCollection*> onSuccess, Callback<> onFailed);
  void OnAdsBannerClicked(const OnAdsBannerClickedRequest& request);
  void OnAdsBannerViewed(const OnAdsBannerViewedRequest& request);
};
