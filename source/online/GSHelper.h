#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Json.h"
#include "state/BannerData.h"

// What the game asks the backend. While online services are off, nothing is asked and nobody called; otherwise each callback
// is called once, on a later frame.
namespace GSHelper {

// Banners for other games; nothing when there are none to be had.
void RQGetAdsData(const std::string& gameId, const std::string& adsId,
                  std::function<void(const std::optional<BannerDataList>&)> callback);
// The chart of a song, which from then on is played in place of the packed one.
void RQGetSongData(const std::string& songID, std::function<void(bool)> callback);
// What there is to know of all songs; true before it is stored.
void RQGetAllSongData(int version, int id, std::function<void(bool)> callback);

Json AdsQuestion(const std::string& gameId, const std::string& adsId);
std::optional<BannerDataList> ReadAdsData(const std::string& answer);  // nothing, in whatever words it is said

}  // namespace GSHelper
