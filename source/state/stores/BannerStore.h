#pragma once

#include <memory>

#include "state/stores/CloudAdsBannerCollection.h"
#include "state/stores/PreferenceStore.h"

// The banners of the last answer, and which of them have been clicked: those are never shown again.
class BannerStore : public PreferenceStore {
 public:
  void SetClicked(const std::string& bannerId) { Set("BannerClickedKey_" + bannerId, 1); }
  bool IsClicked(const std::string& bannerId) const { return Get("BannerClickedKey_" + bannerId, 0) > 0; }

  std::unique_ptr<CloudAdsBannerCollection> LoadBanners() const;  // an expired collection when there is none
  void SaveBanners(const CloudAdsBannerCollection& banners);
};
