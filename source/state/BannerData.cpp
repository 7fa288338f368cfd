#include "state/BannerData.h"

void BannerData::Describe(Type<BannerData>& type) {
  type.Field("gameId", &BannerData::gameId)
      .Field("adsId", &BannerData::adsId)
      .Field("url", &BannerData::url)
      .Field("imageUrl", &BannerData::imageUrl)
      .Field("bgUrl", &BannerData::bgUrl)
      .Field("text", &BannerData::text)
      .Field("week", &BannerData::week);
}

void BannerDataList::Describe(Type<BannerDataList>& type) { type.Field("list", &BannerDataList::list); }

void TimeData::Describe(Type<TimeData>& type) {
  type.Field("year", &TimeData::year).Field("month", &TimeData::month).Field("day", &TimeData::day);
}
