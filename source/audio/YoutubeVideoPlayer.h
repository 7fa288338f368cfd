#pragma once

#include "audio/MusicVideoPlayer.h"

// Plays a song whose music is the sound of a film on the stage. If only a part of the film is shown, the song time is 0 at
// the start of that part.
class YoutubeVideoPlayer : public MusicVideoPlayer {
 public:
  using MusicPlayer::LoadSongAudio;
  void LoadSongAudio(const SongPtr& newSong, const StageMusic& stage) override;
  void ChangeTime(float seconds) override { MusicPlayer::ChangeTime(seconds + videoPlayer->startTime); }
  float GetTime() override { return MusicPlayer::GetTime() - videoPlayer->startTime; }
  float GetLength() override;

  static void Describe(Type<YoutubeVideoPlayer>& type) { type.Base<MusicVideoPlayer>(); }

 protected:
  void OnAudioLoaded() override;
};
