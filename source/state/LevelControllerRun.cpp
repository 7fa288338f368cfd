// Part of LevelController: changing songs, scores, and unlocking weeks.
#include <algorithm>

#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/stores/LocalRepositories.h"
#include "tuning/GameConstants.h"

void LevelController::StartGame(GameMode mode, const std::string& levelId, bool tryWeek) {
  PrepareStartGame(mode, levelId, tryWeek);
  currentScore = 0;
  ClearWeek();
}

void LevelController::PrepareStartGame(GameMode mode, const std::string& levelId, bool tryWeek) {
  if (!levelChanged) currentSongId = 0;
  isTryWeek = tryWeek;
  SetGameMode(mode);
  std::string id = levelId;
  if (IsStoryMode() || mode == GameMode::EventMode) {
    if (id.empty()) id = GetWeekSong(currentWeek).at(0)->id;
    isSwapCharacter = false;
  }
  ChooseSong(id, mode == GameMode::EventMode ? currentWeek : ANY_WEEK);
  if (mode == GameMode::FreePlay) currentWeek = GetCurrentSong()->week;
  levelChanged = false;
  isSongStarting = true;
  if (CanUnlockSong()) GameStatic::setSongStatus(GetCurrentSong()->id, 1);
}

void LevelController::ChooseSong(int index) {
  currentSongId = index;
  static_cast<PerSongState&>(*this) = {};
}

// Chooses a song. If the list doesn't have it, chooses the first song of the list and returns false.
bool LevelController::ChooseSong(const std::string& songId, int week) {
  const auto isWanted = [&](const SongPtr& song) { return song->id == songId && (week == ANY_WEEK || song->week == week); };
  const auto found = std::ranges::find_if(listSong, isWanted);
  const bool exists = found != listSong.end();
  ChooseSong(exists ? static_cast<int>(found - listSong.begin()) : 0);
  if (!exists) Log::Error("Can not find level id {}", songId);
  return exists;
}

void LevelController::SaveWin() {
  if (customSongData || std::exchange(isWinSaved, true)) return;
  const SongPtr next = GetNextSong();
  const int nextWeek = next ? next->week : currentWeek + 1;  // currentWeek + 1: a week that a later version may add
  const int unlocked = GetCurrentWeekUnlock();
  const bool isWeekOver = nextWeek > currentWeek;
  if (gameMode == GameMode::EventMode && isWeekOver) SetCurrentWeekUnlock(std::max(unlocked, currentWeek + 1));
  hasOpenedWeek = IsStoryMode() && !isTryWeek && nextWeek > unlocked;
  if (hasOpenedWeek) SetCurrentWeekUnlock(unlocked + 1);
}

SongPtr LevelController::NextSong() {
  if (customSongData) {
    ResetCustomSong();
    return nullptr;
  }
  SaveWin();
  const SongPtr next = GetNextSong();
  ChooseSong(next ? currentSongId + 1 : currentSongId);
  const bool isWeekOver = !next || next->week > currentWeek;
  const bool isTrial = IsStoryMode() && isTryWeek;
  if (isWeekOver && (isTrial || gameMode == GameMode::EventMode)) return nullptr;
  if (next && !IsReleased(*next)) return nullptr;
  currentWeek = GetCurrentSong()->week;
  return next;
}

SongPtr LevelController::PreviousSong() {
  const bool isFirst = currentSongId < 1;
  ChooseSong(isFirst ? 0 : currentSongId - 1);
  return isFirst ? nullptr : GetCurrentSong();
}

SongPtr LevelController::ReplaySong() {
  currentScore = 0;
  ClearWeek();
  const SongPtr song = GetReplaySong();
  const Ref<SceneObject> onTrial = trialMap;
  if (song) ChooseSong(song->id, song->week);  // the week is needed because an event can have the same song in several weeks
  trialMap = onTrial;                          // restores the stage that an author is testing: ChooseSong has reset it
  return song;
}

SongPtr LevelController::GetReplaySong() const {
  if (!IsStoryMode() && gameMode != GameMode::EventMode) return GetCurrentSong();
  const Songs songs = GetWeekSong(currentWeek);
  return songs.empty() ? nullptr : songs.front();
}

void LevelController::SetCustomSong(SongPtr song, std::shared_ptr<CustomSongData> data, std::shared_ptr<AudioClip> clip) {
  customSongData = std::move(data);
  customAudioClip = std::move(clip);
  listSong = {std::move(song)};
  needUpdateListSong = true;
}

void LevelController::ResetCustomSong() {
  if (!customSongData) return;
  customSongData = nullptr;
  customAudioClip = nullptr;
}

std::string LevelController::GetRecordKey() const { return eventId + (IsStoryMode() ? "mode-story" : GetCurrentSong()->id); }

void LevelController::AddScore(int points) {
  const SongPtr song = GetCurrentSong();
  currentScore += points;
  if (customSongData) return;  // a player's own song has no saved scores
  if (song->week != scoredWeek) {
    weekScore = 0;
    scoredWeek = song->week;
  }
  GameStatic::saveHighScore(GetRecordKey(), IsStoryMode() ? currentScore : points);
  if (!IsStoryMode()) return;
  weekScore += points;
  GameStatic::saveHighScore(GetWeekRecordKey(scoredWeek), weekScore);
}

void LevelController::ClearWeek() {
  weekScore = 0;
  scoredWeek = -1;
}

bool LevelController::IsClearWeek() const {
  if (!IsStoryMode()) return false;
  const SongPtr next = GetNextSong();
  return !next || GetCurrentSong()->week < next->week;
}

bool LevelController::CanUnlockNextWeek() const {
  if (!IsStoryMode() || isTryWeek) return false;
  const SongPtr next = GetNextSong();
  if (!next || !IsReleased(*next)) return false;
  return hasOpenedWeek || GetCurrentWeekUnlock() < next->week;
}

bool LevelController::CanUnlockSong() const {
  return !isTryWeek && IsStoryMode() && GameConstants::UNLOCK_SONG_IN_STORY > 0;
}

// Returns the latest unlocked week. Skips weeks without songs in the current story mode.
int LevelController::GetCurrentWeekUnlock() {
  CharacterChoiceStore& store = LocalRepositories::Instance().GetCharacterChoiceStore();
  const int saved = ins->gameMode == GameMode::StoryModeNoteUp ? store.NoteUpCurrentWeekUnlock() : store.CurrentWeekUnlock();
  if (!ins->IsStoryMode()) return saved;
  const Songs songs = ins->SongsOfMode();
  const auto next = std::ranges::find_if(songs, [saved](const SongPtr& song) { return song->week >= saved; });
  return next == songs.end() ? saved : (*next)->week;
}

void LevelController::SetCurrentWeekUnlock(int week) {
  CharacterChoiceStore& store = LocalRepositories::Instance().GetCharacterChoiceStore();
  if (ins->gameMode == GameMode::StoryModeNoteUp)
    store.SetNoteUpCurrentWeekUnlock(week);
  else
    store.SetCurrentWeekUnlock(week);
}

void LevelController::EnterEventMode() {
  SetGameMode(GameMode::EventMode);
  UpdateListSong();  // eventSongData may have changed to another event
  eventId = eventSongData->eventData.eventId;
  currentWeek = GetCurrentWeekUnlock();
}

void LevelController::QuitEventMode() {
  SetGameMode(GameMode::StoryMode);
  eventId.clear();
  currentWeek = 0;
}

void LevelController::JumpTo(int index) {
  ChooseSong(index);
  levelChanged = true;
  onJump.Raise();
}

void LevelController::NextLevel() { ins->JumpTo(ins->currentSongId + 1); }
void LevelController::ChangeLevel(int index) { ins->JumpTo(index); }
void LevelController::ChangeLevelId(const std::string& songId) {
  if (ins->ChooseSong(songId)) ins->JumpTo(ins->currentSongId);
}
void LevelController::ChangeWeek(int week) { ChangeLevelId(ins->GetWeekSong(week).at(0)->id); }
