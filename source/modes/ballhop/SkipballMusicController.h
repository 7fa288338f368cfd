#pragma once

#include "audio/MusicController.h"
#include "modes/ballhop/SkipballLevelChart.h"

// The song clock of the ball-hopping mode. It also hands out the notes: the player's one by one, to make platforms from
// them, and the opponent's when they are due.
class SkipballMusicController : public MusicController {
 public:
  Event<float> onTimeSet;  // raised when the song has jumped; the argument is the new song time

  SkipballNote* GetNextNote(bool isMustHit);            // returns the next note, and marks it as taken
  SkipballNote* GetNextNoteTemp(bool isMustHit) const;  // returns the next note without marking it as taken
  // Returns a note that is due by `time`, and marks it as taken. Unlike in GetNextNote, `isMustHit` is true for the
  // opponent's notes and false for the player's.
  SkipballNote* GetOpNoteByTime(float time, bool isMustHit);
  SkipballLevelChart& Chart() const { return static_cast<SkipballLevelChart&>(*levelData); }

  void SetTimePlayMusic(float time) override;  // also lets the opponent sing the notes after `time` again
  void resetData() override;                   // doesn't reset canStartGame, because the music stays loaded
  static void Describe(Type<SkipballMusicController>& type) { type.Base<MusicController>(); }

 protected:
  void LoadLevelData(const SongPtr& song) override;

 private:
  void PassOpNotesBefore(float time);

  int lastNoteIndex = -1;  // index of the last note that became a platform; -1: none
};
