#include "audio/MusicController.h"

#include <algorithm>

#include "audio/YoutubeVideoPlayer.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/sound/AudioClip.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "tuning/GameConstants.h"

REGISTER_TYPE(MusicController);

void MusicController::Describe(Type<MusicController>& type) {
  type.Base<BPMTick>().Field("musicPlayer", &MusicController::musicPlayer);
}

void MusicController::Init(const SongPtr& song, const StageMusic& ofStage) {
  song->LogSongInfo();
  currentSong = song;
  stage = ofStage;
  if (stage.film) {
    const bool isMusic = stage.isFilmMusic && !IsCustomSong();
    MusicVideoPlayer& player = isMusic ? Object().Add<YoutubeVideoPlayer>() : Object().Add<MusicVideoPlayer>();
    player.videoPlayer = stage.film;
    musicPlayer = player;
  }
  LoadLevelData(song);
  maxNoteBonus = ClampToInt(levelData->numNote * (150 / 400.0));
  resetData();
  bpm = levelData->bpm;
  const auto& custom = LevelController::ins->customSongData;
  if (custom && !custom->beats.empty()) bpm = static_cast<int>(custom->beats.front().bpm);
}

void MusicController::LoadLevelData(const SongPtr& song) {
  const LevelController& session = *LevelController::ins;
  levelData = std::make_shared<LevelChart>(song->id, song->GetFileId() + session.DifficultySuffix(), stage.noteDatas,
                                           session.gameDifficultMode, PlayMode::Of(session.gameMode).chartFolder);
}

void MusicController::resetData() {
  currentSegmentIndex = currentNoteIndex = currentNoteBonus = 0;
  for (ChartSegment& segment : levelData->segments)
    for (ChartGroup& group : segment.notes)
      for (ChartEntry& entry : group) {
        for (ChartNote& note : entry.notes) note.ResetState();
        for (ChartNote& note : entry.extraNotes) note.ResetState();
      }
  canStartGame = false;
  canGenerateNextNote = true;
  nextBonusNoteTime = 0;
  Log::Info("Reset music controller");
}

// --- music -----------------------------------------------------------------------------------------------------------

void MusicController::LoadMusic(const SongPtr& song) {
  Log::Info("StartLoadMusic :: {}", engine->clock.real);
  isMusicLoading = true;
  musicPlayer->onLoadMusicCompleted.Add(this, &MusicController::OnLoadMusicCompleted);
  musicPlayer->onLoadMusicError.Add(this, &MusicController::OnLoadMusicError);
  if (IsCustomSong())
    musicPlayer->LoadSongAudio(song, Ref<AudioClip>(LevelController::ins->customAudioClip.get()));
  else
    musicPlayer->LoadSongAudio(song, stage);
}

void MusicController::OnLoadMusicCompleted() {
  isMusicLoading = false;
  canStartGame = canGenerateNextNote = true;
  totalTimePlay = musicPlayer->GetLength();
  if (GetSongStart() > 0) onSkip.Raise(GetSongStart());
  Log::Info("SongAudioLoadFinished");
  Log::Info("totalTime :: {} -- startTime :: {}", musicPlayer->GetLength(), musicPlayer->GetTime());
  onReady.Raise(1);
  musicBeatIndex = sceneBeatIndex = 0;
}

void MusicController::OnLoadMusicError() {
  isMusicLoading = false;
  Log::Info("SongAudioLoadError");
  onLoadMusicError.Raise();
}

void MusicController::Dispose() {
  if (!musicPlayer) return;
  musicPlayer->onLoadMusicCompleted.Remove(this, &MusicController::OnLoadMusicCompleted);
  musicPlayer->onLoadMusicError.Remove(this, &MusicController::OnLoadMusicError);
  musicPlayer->Dispose();
}

bool MusicController::IsCustomSong() { return LevelController::ins->customAudioClip != nullptr; }

// A player's own song is always played in full. All other songs may have a start and an end in the catalogue.
float MusicController::GetSongStart() const { return IsCustomSong() ? 0 : currentSong->startTime; }

float MusicController::GetSongEnd() const {
  const float length = musicPlayer->GetLength();
  return currentSong->endTime > 0 && !IsCustomSong() ? std::min(currentSong->endTime, length) : length;
}

// A song is over this many seconds and two frames before its end.
static constexpr float REST = 0.1f;

bool MusicController::IsCutOff(float time) const {
  constexpr float FRAME = 1 / 60.0f;
  const float start = GetSongStart(), end = IsCustomSong() ? 0 : currentSong->endTime;
  return (start > 0 && time <= start) || (end > 0 && time >= end - 2 * FRAME - REST);
}

bool MusicController::CheckEndSong() {
  const float end = GetSongEnd() - 2 * engine->clock.delta - REST;
  const float time = GetCurrentTimePlay();
  if (time > end - 1) canGenerateNextNote = false;
  if (time < end) return false;
  PauseMusic();
  return true;
}

int MusicController::GetGameStarByNotePass(int) {
  const float percent = (GetCurrentTimePlay() + 1) / totalTimePlay * 100;
  return percent > 99 ? 3 : percent > 60 ? 2 : percent > 30 ? 1 : 0;
}

// --- beats -----------------------------------------------------------------------------------------------------------

void MusicController::ChangeBPM(int newBpm) {
  bpm = newBpm;
  musicBeatIndex = 0;
}

// After a jump backwards, the beats that are played again raise their events again.
void MusicController::SetTimePlayMusic(float time) {
  musicPlayer->ChangeTime(time);
  if (timePerBeat > 0) musicBeatIndex = std::min(musicBeatIndex, ClampToInt(time / timePerBeat + 1));
}

// The beats follow the position of the music, and stop while it is paused. Before the music begins and after it ends, they
// follow the time since the scene began.
void MusicController::OnUpdate() {
  if (!musicPlayer) return;
  const float delay = GameConstants::MUSIC_PLAY_DELAY;
  const float lag = delay + GameConstants::DEFAULT_TIME_OFFSET;
  const float time = musicPlayer->GetTime();
  const bool isMusicHeard = time >= 0.1f && time < musicPlayer->GetLength() - delay;
  if (isMusicHeard && !canStartGame) return;
  const bool isDue =
      isMusicHeard ? IsBeatDue(time, lag, musicBeatIndex) : IsBeatDue(engine->clock.scene, lag, sceneBeatIndex);
  if (!isDue) return;
  onBPMTick.Raise(bpm);
  RaiseTick(bpm);
}
