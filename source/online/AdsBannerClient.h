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
  std::string rawBannerIds;  // "a,b"
  std::string gamePackageId = Servers::PACKAGE_ID, os = "android";

  static void Describe(Type<OnAdsBannerViewedRequest>& type);
};

// Which other games to show banners for. The service hears which ones were seen and tapped.
class AdsBannerClient : public CloudClientBase {
 public:
  using CloudClientBase::CloudClientBase;

  void GetBanners(Answer<const CloudAdsBannerCollection*> onSuccess, Answer<> onFailed);
  void OnAdsBannerClicked(const OnAdsBannerClickedRequest& request);
  void OnAdsBannerViewed(const OnAdsBannerViewedRequest& request);
};
