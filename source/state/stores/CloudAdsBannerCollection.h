#pragma once

#include <string>
#include <vector>

#include "engine/base/Type.h"

// A banner for another game, as the banner service sends it.
struct RawCloudAdsBanner {
  std::string id;
  std::string adsId;  // the place where the banner is shown: "home-banner", "home-fullscreen", "support"
  std::string text;
  std::string url;
  std::string bgUrl;
  std::string imageUrl;
  std::vector<std::string> gamePackageIds;

  static void Describe(Type<RawCloudAdsBanner>& type);
};

// The banners that the service sent in one reply. They expire after a day.
class CloudAdsBannerCollection {
 public:
  CloudAdsBannerCollection();
  virtual ~CloudAdsBannerCollection();

  std::vector<RawCloudAdsBanner> banners;
  std::vector<std::string> bannerOrders;  // ids in order of preference
  std::string savedDate;                  // when the banners arrived, in local time

  virtual bool Expired() const;

  static void Describe(Type<CloudAdsBannerCollection>& type);
};

// Used if no banners are saved: an empty collection that counts as expired, so that new banners are requested.
class ExpiredBannerCollection : public CloudAdsBannerCollection {
 public:
  bool Expired() const override;
};
