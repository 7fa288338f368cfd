#pragma once

#include "audio/MusicController.h"
#include "modes/ballhop/SkipballLevelChart.h"

// The song clock of the ball-hopping mode. It also hands out the notes: the player's one by one, to make platforms from
// them, and the opponent's when they are due.
class SkipballMusicController : public MusicController {
 public:
  Event<float> onTimeSet;  // the song has jumped to this time

  SkipballNote* GetNextNote(bool isMustHit);            // returns the next note, and marks it as taken
  SkipballNote* GetNextNoteTemp(bool isMustHit) const;  // returns the next note without marking it as taken
  // Returns a note of the opponent that is due, and marks it as taken. If `isMustHit` is false, returns a note of the player
  // instead; in GetNextNote, it is the other way round.
  SkipballNote* GetOpNoteByTime(float time, bool isMustHit);
  SkipballLevelChart& Chart() const { return static_cast<SkipballLevelChart&>(*levelData); }

  void SetTimePlayMusic(float time) override;  // the opponent then sings all its notes after `time`, even those already sung
  void resetData() override;                   // doesn't reset canStartGame, because the music stays loaded
  static void Describe(Type<SkipballMusicController>& type) { type.Base<MusicController>(); }

 protected:
  void LoadLevelData(const SongPtr& song) override;

 private:
  void PassOpNotesBefore(float time);

  int lastNoteIndex = -1;  // index of the last note that became a platform; -1: none
};
