#include "audio/YoutubeVideoPlayer.h"

REGISTER_TYPE(YoutubeVideoPlayer);

void YoutubeVideoPlayer::LoadSongAudio(const SongPtr& newSong, const StageMusic& stage) {
  StageMusic ofFilm = stage;
  ofFilm.musicInst = videoPlayer->Sound();
  ofFilm.musicVoice = nullptr;
  MusicPlayer::LoadSongAudio(newSong, ofFilm);
}

void YoutubeVideoPlayer::OnAudioLoaded() {
  ChangeTime(0);
  MusicPlayer::OnAudioLoaded();
}

float YoutubeVideoPlayer::GetLength() {
  const float all = MusicPlayer::GetLength(), end = videoPlayer->endTime;
  return (end > 0 && end < all ? end : all) - videoPlayer->startTime;
}
