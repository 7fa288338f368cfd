#include "songs/Song.h"

#include <algorithm>

#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Preferences.h"

// Songs in which players can sing the opponent's side without unlocking it.
static constexpr std::string_view SWAPPABLE_SONGS[] = {Song::TutorialId, "low-tide"};

static const std::string NOTE_UP = "unlock-note_up-", SECOND_CHARACTER = "IsUnlockChar2";

Song::Song(std::string id, std::string fileId, std::string songName, std::string singer, bool unlock, bool isOnline,
           bool hasSongData, bool hasVocal)
    : songName(std::move(songName)),
      singer(std::move(singer)),
      id(std::move(id)),
      fileId(std::move(fileId)),
      hasVocal(hasVocal),
      unlock(unlock),
      IsOnline(isOnline),
      hasSongData(hasSongData) {
  BuildSearchNames();
}

float Song::GetSpeedMultiple(Difficulty difficulty) const {
  if (difficulty == Difficulty::hard) return speedMultipleHard;
  return difficulty == Difficulty::easy ? speedMultipleEasy : speedMultiple;
}

bool Song::IsFavorite() const { return engine->preferences.GetInt(FAVORITE + id) > 0; }
bool Song::IsNoteUpUnlocked() const { return engine->preferences.GetInt(NOTE_UP + id) > 0; }
void Song::UnlockNoteUp() { engine->preferences.SetInt(NOTE_UP + id, 1); }

bool Song::IsUnlockChar2() const {
  return engine->preferences.GetInt(SECOND_CHARACTER + id) > 0 || std::ranges::count(SWAPPABLE_SONGS, id) > 0;
}
void Song::UnlockChar2() { engine->preferences.SetInt(SECOND_CHARACTER + id, 1); }

void Song::BuildSearchNames() {
  singerUnicode = StringUtils::ConvertStringToUnUnicode(singer);
  songNameUnicode = StringUtils::ConvertStringToUnUnicode(songName);
}

void Song::LogSongInfo() const {
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  Log::Info("id :: {} - fileID :: {} - songName :: {} - singer :: {} - unlock :: {} - isOnline :: {} - hasSongData :: {}",
            id, fileId, songName, singer, flag(unlock), flag(IsOnline), flag(hasSongData));
}

void Song::Describe(Type<Song>& type) {
  type.Field("id", &Song::id)
      .Field("songName", &Song::songName)
      .Field("singer", &Song::singer)
      .Field("week", &Song::week)
      .Field("weekId", &Song::weekId)
      .Field("fileId", &Song::fileId)
      .Field("speedMultipleEasy", &Song::speedMultipleEasy)
      .Field("speedMultiple", &Song::speedMultiple)
      .Field("speedMultipleHard", &Song::speedMultipleHard)
      .Field("hasVocal", &Song::hasVocal)
      .Field("myCharacterIcon", &Song::myCharacterIcon)
      .Field("opCharacterIcon", &Song::opCharacterIcon)
      .Field("isDataSwap", &Song::isDataSwap)
      .Field("isSelectBackground", &Song::isSelectBackground)
      .Field("isIncludeInBuild", &Song::isIncludeInBuild)
      .Field("isFastFollow", &Song::isFastFollow)
      .Field("isInstallTime", &Song::isInstallTime)
      .Field("isMappingNote", &Song::isMappingNote)
      .Field("hasNoteUpMode", &Song::hasNoteUpMode)
      .Field("isFreePlayOnly", &Song::isFreePlayOnly)
      .Field("startTime", &Song::startTime)
      .Field("endTime", &Song::endTime)
      .Field("unlock", &Song::unlock)
      .Field("IsOnline", &Song::IsOnline)
      .Field("hasSongData", &Song::hasSongData)
      .Field("costAds", &Song::costAds)
      .Field("lastKey", &Song::lastKey);
}
