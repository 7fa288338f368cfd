#include "state/stores/BannerStore.h"

#include "core/CommonExtensions.h"

static constexpr const char* CACHE = "AdsBannersCacheKey";

std::unique_ptr<CloudAdsBannerCollection> BannerStore::LoadBanners() const {
  const std::string text = Get<std::string>(CACHE, "");
  if (text.empty()) return std::make_unique<ExpiredBannerCollection>();
  try {
    return std::make_unique<CloudAdsBannerCollection>(ReadRecord<CloudAdsBannerCollection>(text));
  } catch (const JsonError& error) {
    Log::Warning("the saved banners can't be read: {}", error.what());
    return std::make_unique<ExpiredBannerCollection>();
  }
}

void BannerStore::SaveBanners(const CloudAdsBannerCollection& banners) { Set(CACHE, CommonExtensions::ToJson(banners)); }
