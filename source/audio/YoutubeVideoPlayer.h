#pragma once

#include "audio/MusicVideoPlayer.h"

// The sound of the film on the stage is the song's music. The song begins and ends with the part of the film that is played.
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
