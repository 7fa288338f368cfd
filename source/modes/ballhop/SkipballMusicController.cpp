#include "modes/ballhop/SkipballMusicController.h"

#include "state/LevelController.h"

REGISTER_TYPE(SkipballMusicController);

void SkipballMusicController::LoadLevelData(const SongPtr& song) {
  const std::string name = song->GetFileId() + LevelController::ins->DifficultySuffix();
  levelData = std::make_shared<SkipballLevelChart>(song->id, name);
}

void SkipballMusicController::resetData() {
  const bool isLoaded = canStartGame;
  MusicController::resetData();
  canStartGame = isLoaded;
  lastNoteIndex = -1;
  for (SkipballNote& note : Chart().notes) note.isTaken = false;
  PassOpNotesBefore(GetCurrentTimePlay());
}

SkipballNote* SkipballMusicController::GetNextNoteTemp(bool isMustHit) const {
  std::vector<SkipballNote>& notes = Chart().notes;
  for (auto i = static_cast<size_t>(lastNoteIndex + 1); i < notes.size(); ++i)
    if (notes[i].mustHit == isMustHit && !notes[i].isTaken) return &notes[i];
  return nullptr;
}

SkipballNote* SkipballMusicController::GetNextNote(bool isMustHit) {
  SkipballNote* note = GetNextNoteTemp(isMustHit);
  if (!note) return nullptr;
  note->isTaken = true;
  lastNoteIndex = note->index;
  return note;
}

SkipballNote* SkipballMusicController::GetOpNoteByTime(float time, bool isMustHit) {
  for (SkipballNote& note : Chart().notes)
    if (note.mustHit != isMustHit && !note.isTaken && note.time < time) return note.isTaken = true, &note;
  return nullptr;
}

void SkipballMusicController::SetTimePlayMusic(float time) {
  MusicController::SetTimePlayMusic(time);
  PassOpNotesBefore(time);
  onTimeSet.Raise(time);
}

void SkipballMusicController::PassOpNotesBefore(float time) {
  for (SkipballNote& note : Chart().notes)
    if (!note.mustHit) note.isTaken = note.time < time;
}
