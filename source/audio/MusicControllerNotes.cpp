#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "songs/NoteLength.h"
#include "tuning/GameConstants.h"

// Returns the next group of notes if it is due, otherwise null. `segment` and `group` are that group's indices in the chart,
// and are moved on to the following group.
ChartGroup* MusicController::TakeNext(int& segment, int& group, Mark mark, float time) {
  for (std::vector<ChartSegment>& segments = levelData->segments; segment < std::ssize(segments); ++segment, group = 0)
    for (std::vector<ChartGroup>& groups = segments[segment].notes; group < std::ssize(groups); ++group) {
      ChartGroup& next = groups[group];
      if (next.empty()) continue;
      if (next.front().startTime > time) return nullptr;
      if (!next.front().notes.empty()) next.front().notes.front().*mark = true;
      ++group;
      return &next;
    }
  return nullptr;
}

ChartGroup* MusicController::getNextNotesFromChart(float time) {
  return TakeNext(currentSegmentIndex, currentNoteIndex, &ChartNote::isTaken, time);
}

ChartGroup* MusicController::GetNextNoteByDataForTest(float time) {
  return TakeNext(testSegmentIndex, testNoteIndex, &ChartNote::isTakenByTest, time);
}

ChartGroup* MusicController::getNextNotes(bool isBonusTime, float time) {
  return isBonusTime ? getNextNotesBonusTime(time) : getNextNotesFromChart(time);
}

ChartGroup* MusicController::getNextNotesBonusTime(float time) {
  if (currentNoteBonus >= maxNoteBonus || time < nextBonusNoteTime) return nullptr;
  ++currentNoteBonus;
  ChartEntry entry;
  entry.speed = 1;
  entry.length = GameConstants::BASE_BOX_SIZE / boxSpeed;
  entry.sizeY = GameConstants::BASE_BOX_SIZE;
  entry.startTime = time;
  entry.notes = {ChartNote(-1, 1, 0, 240, 0, 0)};
  nextBonusNoteTime += entry.length;
  bonusNotes.assign(engine->random.Range(2, 5), entry);
  return &bonusNotes;
}

void MusicController::SkipNoteToTime(float time) {
  while (getNextNotesFromChart(time)) {
  }
}

int MusicController::resetDataForRevival(float time) {
  resetData();
  const float step = engine->clock.delta > 0 ? engine->clock.delta : 1 / 60.0f;
  size_t count = 0;
  for (float passed = 0; passed <= time; passed += step)
    if (const ChartGroup* group = getNextNotes(false, passed)) count += group->size();
  SetCanStartGame(true);
  return static_cast<int>(count);
}

// Counts the notes of the player and of the opponent. Ignores special notes, which have a tag, and notes outside the part of
// the song that is played.
SongNoteCounts MusicController::GetSongDetail(bool swapSides, float speed) const {
  SongNoteCounts counts;
  for (const ChartSegment& segment : levelData->segments)
    for (const ChartGroup& group : segment.notes)
      for (const ChartEntry& entry : group) {
        if (entry.noteTag.find_first_not_of('"') != std::string::npos || IsCutOff(entry.startTime)) continue;
        const int units = NoteLength::CountAsShortNotes(NoteLength::FromSeconds(entry.length, speed));
        const bool isPlayers = entry.mustHitSection != swapSides;
        (isPlayers ? counts.MyNoteUnits : counts.OpNoteUnits) += units;
        ++(isPlayers ? counts.MyNoteCount : counts.OpNoteCount);
      }
  return counts;
}
