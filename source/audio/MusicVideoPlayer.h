#pragma once

#include "audio/MusicPlayer.h"
#include "engine/film/VideoSurface.h"
#include "engine/sound/AudioClip.h"

// Plays a song with a film on its stage, and keeps the film in step with the music.
class MusicVideoPlayer : public MusicPlayer {
 public:
  Ref<VideoSurface> videoPlayer;

  void OnLateUpdate() override {
    if (videoPlayer) videoPlayer->Show(GetTime());
  }
  static void Describe(Type<MusicVideoPlayer>& type) { type.Base<MusicPlayer>(); }
};
