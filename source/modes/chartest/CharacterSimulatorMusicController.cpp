#include "modes/chartest/CharacterSimulatorMusicController.h"

#include <algorithm>

#include "engine/Engine.h"

REGISTER_TYPE(CharacterSimulatorMusicController);

void CharacterSimulatorMusicController::Init(const SongPtr& song, const StageMusic& ofStage) {
  MusicController::Init(song, ofStage);
  CalculateSongEndTime();
}

// Sets the end of the song to one second after its last note.
void CharacterSimulatorMusicController::CalculateSongEndTime() {
  totalTimePlay = 1;
  for (const ChartSegment& segment : levelData->segments)
    for (const ChartGroup& group : segment.notes)
      if (!group.empty()) totalTimePlay = group.front().startTime + group.front().length + 1;
}

void CharacterSimulatorMusicController::LoadMusic(const SongPtr&) {
  canStartGame = canGenerateNextNote = true;
  Log::Info("SongAudioLoadFinished");
  onReady.Raise(1);
}

void CharacterSimulatorMusicController::OnUpdate() {
  MusicController::OnUpdate();
  if (isClockRunning) simulatedTime = std::max(simulatedTime, std::min(simulatedTime + engine->clock.delta, waitsAt));
}
