#pragma once

#include <memory>

#include "audio/BPMTick.h"
#include "audio/MusicPlayer.h"
#include "songs/LevelChart.h"
#include "songs/SongData.h"

// Runs a song: loads its chart and its music, keeps the song time, raises an event on each beat, returns the notes when they
// are due, and detects the end of the song. Some modes derive a class from it.
//
// Notes start to move before the music starts, so the song time begins below 0:
//
//   musicController->RewindSilently(3);  // the song time jumps back by 3 seconds: at the start of a song, from 0 to -3
//   musicController->PlayMusic();        // the song time runs; the music is silent until the old time is reached again
//
// PauseMusic and PlayMusic pause and resume everything.
class MusicController : public BPMTick {
 public:
  static inline Ref<MusicController> ins;  // the instance for the current song

  std::shared_ptr<LevelChart> levelData;
  SongPtr currentSong;
  Ref<MusicPlayer> musicPlayer;
  Event<int> onBPMTick;  // raised on each beat, just before onTick
  Event<float> onSkip;   // raised if the song doesn't start at its beginning, with the number of seconds that are skipped
  Event<int> onReady;    // raised when the music has been loaded
  Event<> onLoadMusicError;
  float boxSpeed = 1;          // speed of the notes, in world units a second
  bool isSongRunning = false;  // false during the count-in, while paused and after the end; set by GameController
  bool isMusicLoading = false;

  virtual ChartGroup* getNextNotes(bool isBonusTime, float time);  // the next group of notes that is due, or null
  virtual int GetGameStarByNotePass(int);  // 0 to 3 stars, for the part of the song that has been played
  virtual void PlayMusic() { musicPlayer->Play(); }
  virtual bool CanStartGame() { return canStartGame; }
  virtual void LoadMusic(const SongPtr& song);
  virtual float GetTotalTimePlay() { return totalTimePlay; }
  virtual void SetCanGenerateNextNote(bool can) { canGenerateNextNote = can; }
  virtual bool IsOnlineSong() { return false; }
  virtual float GetCurrentTimePlay() { return musicPlayer->GetTime(); }  // the song time, in seconds
  virtual void SetCanStartGame(bool can) { canStartGame = can; }
  virtual ChartGroup* getNextNotesBonusTime(float time);
  virtual int resetDataForRevival(float time);  // skips all notes up to this time, and returns their number
  virtual void PauseMusic() { musicPlayer->Pause(); }
  virtual bool CheckEndSong();                                        // called once a frame; true: the song is over
  virtual void Init(const SongPtr& song, const StageMusic& ofStage);  // throws ChartError if the song has no usable chart
  virtual void SetTimePlayMusic(float time);
  virtual void resetData();
  virtual bool CanGenerateNextNote() { return canGenerateNextNote; }
  virtual void RewindSilently(float seconds) { musicPlayer->RewindSilently(seconds); }

  float GetSongStart() const;  // the position in the music at which the song starts, in seconds
  float GetSongEnd() const;
  void ChangeBPM(int newBpm);
  void SkipNoteToTime(float time);  // drops all notes up to this time
  SongNoteCounts GetSongDetail(bool swapSides, float speed) const;
  ChartGroup* GetNextNoteByDataForTest(float time);  // for tests: like getNextNotes, but with its own position in the chart
  void Dispose();

  void OnWake() override { ins = this; }
  void OnUpdate() override;
  static void Describe(Type<MusicController>& type);

 protected:
  virtual void OnLoadMusicCompleted();
  virtual void LoadLevelData(const SongPtr& song);
  ChartGroup* getNextNotesFromChart(float time);

  // The next group of notes: the index of its segment in the chart, and the index of the group in that segment.
  int currentSegmentIndex = 0, currentNoteIndex = 0;
  int currentNoteBonus = 0, maxNoteBonus = 0;
  bool canStartGame = false;  // the music has been loaded
  bool canGenerateNextNote = false;
  float nextBonusNoteTime = 0;
  float totalTimePlay = 0;
  int musicBeatIndex = 0, sceneBeatIndex = 0;

 private:
  StageMusic stage;

  using Mark = bool ChartNote::*;
  ChartGroup* TakeNext(int& segment, int& group, Mark mark, float time);
  void OnLoadMusicError();
  static bool IsCustomSong();
  bool IsCutOff(float time) const;  // true if only a part of the music is played, and `time` is outside that part

  int testSegmentIndex = 0, testNoteIndex = 0;
  ChartGroup bonusNotes;  // the last result of getNextNotesBonusTime
};
