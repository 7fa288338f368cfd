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
// Downloads the chart of a song, and calls back with true if the chart could be saved. The game then plays the saved chart
// instead of its own.
void RQGetSongData(const std::string& songID, std::function<void(bool)> callback);
// Downloads the data of all songs. The callback gets true if the reply holds data, and is called before the data is stored.
void RQGetAllSongData(int version, int id, std::function<void(bool)> callback);

Json AdsRequest(const std::string& gameId, const std::string& adsId);
std::optional<BannerDataList> ReadAdsData(const std::string& answer);  // nullopt if the answer has no data

}  // namespace GSHelper
