#pragma once

#include <optional>
#include <string>
#include <vector>

#include "engine/base/Type.h"

// A banner for another game, in a place of the interface or as a story week of its own.
struct BannerData {
  std::string gameId;  // whom it is meant for
  std::string adsId;   // the place
  std::string url;
  std::string imageUrl;
  std::string bgUrl;
  std::string text;
  std::string week;  // the name of the week that it makes

  static void Describe(Type<BannerData>& type);
};

struct BannerDataList {
  std::optional<std::vector<BannerData>> list;

  static void Describe(Type<BannerDataList>& type);
};

// What the time service answers.
struct TimeData {
  int year = 0, month = 0, day = 0;

  static void Describe(Type<TimeData>& type);
};
