#include "stage/VideoPlayerListener.h"

void VideoPlayerListener::OnStart() {
  videoPlayer->onStarted.Add(this, &VideoPlayerListener::HandleVideoStarted);
  videoPlayer->onEnded.Add(this, &VideoPlayerListener::HandleLoopPointReached);
}

void VideoPlayerListener::Describe(Type<VideoPlayerListener>& type) {
  type.Field("videoPlayer", &VideoPlayerListener::videoPlayer)
      .Field("OnVideoStart", &VideoPlayerListener::OnVideoStart)
      .Field("OnVideoStop", &VideoPlayerListener::OnVideoStop);
}
REGISTER_TYPE(VideoPlayerListener);
