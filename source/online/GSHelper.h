#pragma once

#include <functional>
#include <optional>
#include <string>

#include "engine/base/Json.h"
#include "state/BannerData.h"

// Requests to the game's backend. While online services are off, nothing is sent and no callback is called; otherwise each
// callback is called once, in a later frame.
namespace GSHelper {

// Gets the banners for other games. Calls back with nullopt if the request fails or the reply has no data.
void RQGetAdsData(const std::string& gameId, const std::string& adsId,
                  std::function<void(const std::optional<BannerDataList>&)> callback);
// Downloads the chart of a song, and calls back with whether it was saved. A saved chart is played instead of the packed
// one.
void RQGetSongData(const std::string& songID, std::function<void(bool)> callback);
// Downloads the data of all songs. Calls back with true if the reply holds data, before the data is stored.
void RQGetAllSongData(int version, int id, std::function<void(bool)> callback);

Json AdsRequest(const std::string& gameId, const std::string& adsId);
std::optional<BannerDataList> ReadAdsData(const std::string& answer);  // nullopt if it has no data

}  // namespace GSHelper
