#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"

// An advertisement for another game. It is shown on one of the screens, or as an additional week of the story.
struct BannerData {
  std::string gameId;  // id of the game that shows the banner
  std::string adsId;   // id of the place where the banner is shown
  std::string url;
  std::string imageUrl;
  std::string bgUrl;
  std::string text;
  std::string week;  // title, if the banner is shown as a week of the story; otherwise empty

  static void Describe(Type<BannerData>& type);
};

struct BannerDataList {
  std::optional<std::vector<BannerData>> list;

  static void Describe(Type<BannerDataList>& type);
};

// The current date, as the time server sends it.
struct TimeData {
  int year = 0, month = 0, day = 0;

  static void Describe(Type<TimeData>& type);
};
