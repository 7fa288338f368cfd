#include "state/stores/CloudAdsBannerCollection.h"

#include "core/CommonExtensions.h"

static constexpr int64_t DAY = 24 * 60 * 60;

CloudAdsBannerCollection::CloudAdsBannerCollection() : savedDate(CommonExtensions::FormatDate(engine->clock.date)) {}

CloudAdsBannerCollection::~CloudAdsBannerCollection() = default;
bool ExpiredBannerCollection::Expired() const { return true; }

bool CloudAdsBannerCollection::Expired() const {
  if (savedDate.empty()) return false;
  const auto date = CommonExtensions::ReadDate(savedDate);
  return !date || std::abs(engine->clock.date.Seconds() - date->Seconds()) >= DAY;
}

void RawCloudAdsBanner::Describe(Type<RawCloudAdsBanner>& type) {
  type.Field("id", &RawCloudAdsBanner::id)
      .Field("adsId", &RawCloudAdsBanner::adsId)
      .Field("text", &RawCloudAdsBanner::text)
      .Field("url", &RawCloudAdsBanner::url)
      .Field("bgUrl", &RawCloudAdsBanner::bgUrl)
      .Field("imageUrl", &RawCloudAdsBanner::imageUrl)
      .Field("gamePackageIds", &RawCloudAdsBanner::gamePackageIds);
}

void CloudAdsBannerCollection::Describe(Type<CloudAdsBannerCollection>& type) {
  type.Field("banners", &CloudAdsBannerCollection::banners)
      .Field("bannerOrders", &CloudAdsBannerCollection::bannerOrders)
      .Field("savedDate", &CloudAdsBannerCollection::savedDate);
}
