#pragma once

#include <limits>

#include "audio/MusicController.h"

// The song clock for a song without music. It follows the frame time, but stops where a note waits for a finger.
class CharacterSimulatorMusicController : public MusicController {
 public:
  float waitsAt = std::numeric_limits<float>::max();  // song time at which the clock stops

  void Init(const SongPtr& song, const StageMusic& ofStage) override;
  void LoadMusic(const SongPtr& song) override;
  void PlayMusic() override { isClockRunning = true; }
  void PauseMusic() override { isClockRunning = false; }
  void RewindSilently(float seconds) override { simulatedTime -= seconds; }
  void SetTimePlayMusic(float time) override { simulatedTime = time; }
  float GetCurrentTimePlay() override { return simulatedTime; }
  bool CheckEndSong() override { return simulatedTime > totalTimePlay; }

  void OnUpdate() override;
  static void Describe(Type<CharacterSimulatorMusicController>& type) { type.Base<MusicController>(); }

 private:
  void CalculateSongEndTime();

  float simulatedTime = 0;
  bool isClockRunning = false;
};
