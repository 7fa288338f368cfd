#pragma once

#include <vector>

#include "state/BannerData.h"

class WeekBanners {
 public:
  static inline std::vector<BannerData> listWeekBanner;  // extra weeks at the end of the story that advertise other games
};
