#pragma once

#include <memory>

#include "audio/BPMTick.h"
#include "audio/MusicPlayer.h"
#include "songs/LevelChart.h"
#include "songs/SongData.h"

// The song clock. It loads the chart and the music, says what time it is in the song, lets everything tick on its beats,
// hands out the notes that fall due, and notices the end. The modes' clocks derive from it and replace single operations.
//
// Before the music starts, RunUp and PlayMusic let the song time run up to it while the first notes are on their way:
//
//   musicController->RunUp(timeMoving);  // the song time is now -timeMoving, or as much before where the music went on
//   musicController->PlayMusic();        // ... and runs; the music is heard from 0
//
// PauseMusic and PlayMusic halt and continue all of it at any moment.
class MusicController : public BPMTick {
 public:
  static inline Ref<MusicController> ins;  // that of the running song

  std::shared_ptr<LevelChart> levelData;
  SongPtr currentSong;
  Ref<MusicPlayer> musicPlayer;
  Event<int> onBPMTick;        // before onTick
  Event<float> onSkip;         // the song begins in the middle: so many seconds pass at once
  Event<int> onReady;          // the music has been loaded
  Event<> onLoadMusicError;    // ... or never will be
  float boxSpeed = 1;          // of the notes
  bool isSongRunning = false;  // and not counted in, halted or over; its controller says so
  bool isMusicComing = false;  // it has been asked for, and is neither there nor lost

  virtual ChartGroup* getNextNotes(bool isBonusTime, float time);  // the next group that is due at this time, or nothing
  virtual int GetGameStarByNotePass(int);
  virtual void PlayMusic() { musicPlayer->Play(); }
  virtual bool CanStartGame() { return canStartGame; }
  virtual void LoadMusic(const SongPtr& song);
  virtual float GetTotalTimePlay() { return totalTimePlay; }
  virtual void SetCanGenerateNextNote(bool can) { canGenerateNextNote = can; }
  virtual bool IsOnlineSong() { return false; }
  virtual float GetCurrentTimePlay() { return musicPlayer->GetTime(); }  // the song time, in seconds
  virtual void SetCanStartGame(bool can) { canStartGame = can; }
  virtual ChartGroup* getNextNotesBonusTime(float time);
  virtual int resetDataForRevival(float time);  // how many notes it passed over
  virtual void PauseMusic() { musicPlayer->Pause(); }
  virtual bool CheckEndSong();                                        // once a frame
  virtual void Init(const SongPtr& song, const StageMusic& ofStage);  // ChartError when there is nothing to sing
  virtual void SetTimePlayMusic(float time);
  virtual void resetData();
  virtual bool CanGenerateNextNote() { return canGenerateNextNote; }
  virtual void RunUp(float seconds) { musicPlayer->RunUp(seconds); }

  float GetSongStart() const;  // the part of the music that is played, in seconds
  float GetSongEnd() const;
  void ChangeBPM(int newBpm);
  void SkipNoteToTime(float time);  // no note up to this time will be handed out
  SongNoteCounts GetSongDetail(bool swapSides, float speed) const;
  ChartGroup* GetNextNoteByDataForTest(float time);  // a look ahead that leaves getNextNotes as it was
  void Dispose();

  void OnWake() override { ins = this; }
  void OnUpdate() override;
  static void Describe(Type<MusicController>& type);

 protected:
  virtual void OnLoadMusicCompleted();
  virtual void LoadLevelData(const SongPtr& song);
  ChartGroup* getNextNotesFromChart(float time);

  int currentSegmentIndex = 0, currentNoteIndex = 0;  // the group that comes next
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

  int testSegmentIndex = 0, testNoteIndex = 0;
  ChartGroup bonusNotes;  // the latest that were made up
};
