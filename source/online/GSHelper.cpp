#include "online/GSHelper.h"

#include "core/DownloadedFiles.h"
#include "online/GSRestAPI.h"
#include "state/GameStatic.h"
#include "tuning/GameConstants.h"

static bool IsOnline() { return GameConstants::ONLINE_SERVICES_ENABLED >= 1; }
static bool HasData(const std::string& answer) { return !answer.empty() && answer.find("No have function") == answer.npos; }

// Returns null if the reply isn't JSON.
static Json ReadAnswer(const std::string& answer) {
  try {
    return Json::Parse(answer);
  } catch (const JsonError& error) {
    Log::Error("the backend's reply can't be read: {}", error.what());
    return {};
  }
}

Json GSHelper::AdsRequest(const std::string& gameId, const std::string& adsId) {
  return Json::Members{{"get_banner_ads", true}, {"gameId", gameId}, {"adsId", adsId}};
}

std::optional<BannerDataList> GSHelper::ReadAdsData(const std::string& answer) {
  if (!HasData(answer) || answer == "{}" || !ReadAnswer(answer).IsObject()) return {};
  return ReadRecord<BannerDataList>(answer);
}

void GSHelper::RQGetAdsData(const std::string& gameId, const std::string& adsId,
                            std::function<void(const std::optional<BannerDataList>&)> callback) {
  if (!IsOnline()) return;
  const auto onReply = [=](const HttpReply& reply) {
    const std::string text = reply.Text();
    Log::Info("Banner + {} - {} : {}", gameId, adsId, text);
    callback(ReadAdsData(text));
  };
  GSRestAPI::Instance()->GetRequest(
      AdsRequest(gameId, adsId).Write(), onReply, [=] { callback({}); },
      GameConstants::USE_BACKUP_SERVER > 0 ? "ads_master.json" : "");
}

void GSHelper::RQGetSongData(const std::string& songID, std::function<void(bool)> callback) {
  if (!IsOnline()) return;
  const Json request = Json::Members{{"get_song_data", true}, {"song_id", songID}};
  const auto onReply = [=](const HttpReply& reply) {
    const std::string chart = reply.Text();
    const bool isChart = reply.IsSuccess() && HasData(chart) && ReadAnswer(chart).IsObject();
    callback(isChart && DownloadedFiles::Write("/" + songID + ".json", chart));
  };
  GSRestAPI::Instance()->GetRequest(request.Write(), onReply, [=] { callback(false); });
}

static void StoreSongs(const Json& answer) {
  const Json::List& songs = answer["list_songs"].Items();
  Log::Info("ALL SONG DATA DOWNLOAD new song count  : {} new version {}", songs.size(), answer["new_version"].AsInt());
  for (const Json& song : songs)
    if (song.IsObject()) GameStatic::setSongInfo(song["song_id"].AsText(), song.Write());
}

void GSHelper::RQGetAllSongData(int version, int id, std::function<void(bool)> callback) {
  if (!IsOnline()) return;
  const std::string request = Json(Json::Members{{"get_all_song_data", true}, {"version", version}, {"id", id}}).Write();
  const auto onReply = [=](const HttpReply& reply) {
    const std::string text = reply.Text();
    Log::Info("ALL SONG DATA DOWNLOAD parrams : {}", request);
    Log::Info("ALL SONG DATA DOWNLOAD respons : {}", text);
    callback(HasData(text));
    if (!HasData(text)) return;
    const Json answer = ReadAnswer(text);
    if (answer.IsObject()) StoreSongs(answer);
  };
  GSRestAPI::Instance()->GetRequest(request, onReply, [=] { callback(false); });
}
