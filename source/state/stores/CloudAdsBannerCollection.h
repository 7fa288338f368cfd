#pragma once

#include <string>
#include <vector>

#include "engine/base/Type.h"

// A banner for another game, as the banner service sends it.
struct RawCloudAdsBanner {
  std::string id;
  std::string adsId;  // the place: "home-banner", "home-fullscreen", "support"
  std::string text;
  std::string url;
  std::string bgUrl;
  std::string imageUrl;
  std::vector<std::string> gamePackageIds;

  static void Describe(Type<RawCloudAdsBanner>& type);
};

// All banners of one answer. They are shown for a day before new ones are asked for.
class CloudAdsBannerCollection {
 public:
  CloudAdsBannerCollection();
  virtual ~CloudAdsBannerCollection();

  std::vector<RawCloudAdsBanner> banners;
  std::vector<std::string> bannerOrders;  // ids; the first that fits is preferred
  std::string savedDate;                  // local time

  virtual bool Expired() const;

  static void Describe(Type<CloudAdsBannerCollection>& type);
};

// Stands for having none.
class ExpiredBannerCollection : public CloudAdsBannerCollection {
 public:
  bool Expired() const override;
};
