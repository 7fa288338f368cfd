#pragma once

#include <vector>

#include "state/BannerData.h"

class WeekBanners {
 public:
  static inline std::vector<BannerData> listWeekBanner;  // weeks after those with songs; each leads to another game
};
