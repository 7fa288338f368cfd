#include "state/LevelController.h"

#include <algorithm>

#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/scene/Scenes.h"
#include "state/PlayMode.h"
#include "state/SceneNames.h"
#include "state/WeekBanners.h"
#include "tuning/GameConstants.h"

namespace {

template <class Test>
Songs Filter(const Songs& songs, Test test) {
  Songs chosen;
  std::ranges::copy_if(songs, std::back_inserter(chosen), [&](const SongPtr& song) { return test(*song); });
  return chosen;
}

SongPtr Find(const Songs& songs, const std::string& id) {
  const auto found = std::ranges::find(songs, id, &Song::id);
  return found == songs.end() ? nullptr : *found;
}

// Sorts songs by week. `order` contains a digit for each week, such as "132" for the first, the third and the second week.
// Weeks that are not in `order` come last. If `order` contains a week twice, only the first place counts.
Songs InWeekOrder(const Songs& catalogue, const std::string& order) {
  std::vector<int> weeks;
  for (const char digit : order)
    if (std::ranges::find(weeks, digit - '1') == weeks.end()) weeks.push_back(digit - '1');
  Songs ordered;
  const auto append = [&](auto test) { std::ranges::copy(Filter(catalogue, test), std::back_inserter(ordered)); };
  for (const int week : weeks) append([&](const Song& song) { return song.authoredWeek == week; });
  append([&](const Song& song) { return std::ranges::find(weeks, song.authoredWeek) == weeks.end(); });
  return ordered;
}

}  // namespace

// Puts the weeks of the story in the order that STORY_WEEK_ORDER sets, and numbers them again from 0. The order can change
// later, so authoredWeek keeps each song's original week from the catalogue.
void LevelController::PrepareListSong() {
  for (const SongPtr& song : songData->listSong)
    if (!song->authoredWeek) song->authoredWeek = song->week;
  orderedSongs = InWeekOrder(songData->listSong, std::to_string(GameConstants::STORY_WEEK_ORDER));
  int week = 0;
  for (size_t i = 0; i < orderedSongs.size(); ++i) {
    if (i > 0 && orderedSongs[i]->authoredWeek != orderedSongs[i - 1]->authoredWeek) ++week;
    orderedSongs[i]->week = week;
  }
  RenewListSong();
}

void LevelController::UpdateListSong() { listSong = SongsOfMode(); }

Songs LevelController::SongsOfMode() const {
  const PlayMode& mode = PlayMode::Of(gameMode);
  if (mode.catalogue == PlayMode::Catalogue::EVENT) return eventSongData->listSong;
  if (mode.catalogue == PlayMode::Catalogue::CHARACTER_TEST) return songDataCharacterTest->listSong;
  return Filter(orderedSongs, [&mode](const Song& song) {
    return !(mode.isStory && song.isFreePlayOnly) && (song.hasNoteUpMode || !mode.hasOnlyNoteUpSongs);
  });
}

void LevelController::SetGameMode(GameMode mode) {
  if (mode == gameMode) return;
  if (!PlayMode::Of(gameMode).setsDifficulty) chosenDifficulty = gameDifficultMode;
  if (!PlayMode::Of(mode).setsDifficulty) gameDifficultMode = chosenDifficulty;
  gameMode = mode;
  RenewListSong();
}

std::string LevelController::DifficultySuffix() const {
  return gameDifficultMode == Difficulty::normal ? "" : "-" + std::string(EnumToName(gameDifficultMode));
}

void LevelController::EnterList(GameMode mode) {
  eventId.clear();
  SetGameMode(mode);
}

void LevelController::UseScoresOf(GameMode mode) {
  const PlayMode& of = PlayMode::Of(mode);
  if (of.catalogue != PlayMode::Catalogue::EVENT) eventId = of.scorePrefix;
}

void LevelController::ContinueInFreePlay() {
  gameMode = GameMode::FreePlay;
  needUpdateListSong = true;
}

// Updates listSong. The current song stays the same if the new list contains it.
void LevelController::RenewListSong() {
  const SongPtr last = FindCurrentSong();
  UpdateListSong();
  if (const auto place = std::ranges::find(listSong, last); place != listSong.end())
    currentSongId = static_cast<int>(place - listSong.begin());
}

// Replaces the songs of one week, or of all weeks. The song that is being played always stays the current one: if its week
// is replaced and the new songs don't include it, it is added in front of them.
void LevelController::ChangeListSongWeek(const std::string& text) {
  const size_t colon = text.find(':');
  const std::string weekId = text.substr(0, colon);
  const auto first = std::ranges::find(listSong, weekId, &Song::weekId);
  if (colon == text.npos || (weekId != "all" && first == listSong.end())) {
    Log::Error("\"{}\" doesn't have the form \"weekId:song,song\", or the song list has no such week", text);
    return;
  }
  const SongPtr running = PlayMode::IsPlayedIn(engine->scenes.Name()) ? FindCurrentSong() : nullptr;
  Songs songs;
  for (const std::string& id : StringUtils::Split(text.substr(colon + 1), ','))
    if (SongPtr song = Find(songData->listSong, id)) songs.push_back(std::move(song));
  const bool isReplaced = running && (weekId == "all" || running->weekId == weekId);
  if (isReplaced && std::ranges::find(songs, running) == songs.end()) songs.insert(songs.begin(), running);
  if (weekId != "all") {
    const auto place = first - listSong.begin();
    Songs others = Filter(listSong, [&](const Song& song) { return song.weekId != weekId; });
    others.insert(others.begin() + place, songs.begin(), songs.end());
    songs = std::move(others);
  }
  listSong = std::move(songs);
  if (running) currentSongId = static_cast<int>(std::ranges::find(listSong, running) - listSong.begin());
}

void LevelController::OnSceneBegun() {
  isSongStarting = false;
  if (PlayMode::IsPlayedIn(engine->scenes.Name())) return;
  ResetCustomSong();
  if (std::exchange(hasNewDifficulty, false)) ApplyDefaultDifficulty();
  if (std::exchange(hasNewWeekOrder, false)) PrepareListSong();
  if (std::exchange(needUpdateListSong, false)) RenewListSong();
}

void LevelController::ApplyRemoteConfig() {
  const std::string& scene = engine->scenes.Name();
  hasNewDifficulty = isSongStarting || PlayMode::IsPlayedIn(scene);
  hasNewWeekOrder = hasNewDifficulty || (!scene.empty() && scene != SceneNames::SCENE_HOME);
  if (!hasNewDifficulty) ApplyDefaultDifficulty();
  if (!hasNewWeekOrder) PrepareListSong();
}

static SongPtr At(const Songs& songs, int place) {
  return place < std::ssize(songs) ? songs[static_cast<size_t>(place)] : nullptr;
}
SongPtr LevelController::FindCurrentSong() const { return At(listSong, currentSongId); }
SongPtr LevelController::GetNextSong() const { return At(listSong, currentSongId + 1); }

SongPtr LevelController::GetSong(const std::string& songId) const { return Find(listSong, songId); }

Songs LevelController::GetWeekSong(int week) const {
  return Filter(listSong, [&](const Song& song) { return song.week == week; });
}

Songs LevelController::GetWeekSong(const std::string& weekId) const {
  return Filter(listSong, [&](const Song& song) { return song.weekId == weekId; });
}

SongPtr LevelController::SetRandomSong() const { return engine->random.Pick(listSong); }

bool LevelController::IsReleased(const Song& song) { return song.week <= GameConstants::MAX_WEEK_IN_GAME; }

int LevelController::GetMaxWeekLocal() const {
  return listSong.empty() ? -1 : std::min(listSong.back()->week, GameConstants::MAX_WEEK_IN_GAME);
}

int LevelController::GetMaxWeek() const { return GetMaxWeekLocal() + static_cast<int>(WeekBanners::listWeekBanner.size()); }

// Returns the names of all weeks of the story except the last one. BannerAds ignores a banner that advertises one of these
// weeks, because the game already has the songs of that week. Banners for the last week are still shown.
std::vector<std::string> LevelController::GetListWeekName() const {
  std::vector<std::string> names;
  for (int week = 0; week < GetMaxWeekLocal(); ++week)
    if (const Songs songs = GetWeekSong(week); !songs.empty()) names.push_back(songs.front()->singer);
  return names;
}

bool LevelController::HasGhostTappingItem() const { return PlayMode::Of(gameMode).hasGhostTap; }
std::string LevelController::GetSceneGameName() { return PlayMode::Of(ins->gameMode).scene; }
std::string LevelController::GetSongIdKey(const std::string& songId) { return PlayMode::Of(ins->gameMode).SongKey(songId); }
