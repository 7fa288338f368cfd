#pragma once

#include <memory>

#include "state/stores/CloudAdsBannerCollection.h"
#include "state/stores/PreferenceStore.h"

// Saves the latest banners from the server, and which banners the player has clicked. Clicked banners are not shown again.
class BannerStore : public PreferenceStore {
 public:
  void SetClicked(const std::string& bannerId) { Set("BannerClickedKey_" + bannerId, 1); }
  bool IsClicked(const std::string& bannerId) const { return Get("BannerClickedKey_" + bannerId, 0) > 0; }

  std::unique_ptr<CloudAdsBannerCollection> LoadBanners() const;  // returns an expired collection if no banners are saved
  void SaveBanners(const CloudAdsBannerCollection& banners);
};
