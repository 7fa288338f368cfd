#pragma once

#include "audio/MusicController.h"
#include "modes/ballhop/SkipballLevelChart.h"

// The song clock of hopping. The player's notes are asked for one after another, as platforms are laid; the opponent's when
// they fall due.
class SkipballMusicController : public MusicController {
 public:
  Event<float> onTimeSet;  // the song goes on from another time

  SkipballNote* GetNextNote(bool isMustHit);            // and takes it
  SkipballNote* GetNextNoteTemp(bool isMustHit) const;  // leaves it
  SkipballNote* GetOpNoteByTime(float time, bool isMustHit);
  SkipballLevelChart& Chart() const { return static_cast<SkipballLevelChart&>(*levelData); }

  void SetTimePlayMusic(float time) override;  // what comes again is sung again
  void resetData() override;                   // whether the music has been loaded stays as it is
  static void Describe(Type<SkipballMusicController>& type) { type.Base<MusicController>(); }

 protected:
  void LoadLevelData(const SongPtr& song) override;

 private:
  void PassOpNotesBefore(float time);

  int lastNoteIndex = -1;  // that was handed out to the player
};
