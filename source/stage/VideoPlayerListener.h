#pragma once

#include "engine/film/VideoSurface.h"
#include "engine/scene/Callbacks.h"

// Calls the actions in its data when a video starts and when it ends.
class VideoPlayerListener : public Component {
 public:
  Ref<VideoSurface> videoPlayer;
  Callbacks OnVideoStart, OnVideoStop;

  void OnStart() override;
  static void Describe(Type<VideoPlayerListener>& type);

 private:
  void HandleVideoStarted() { OnVideoStart.Raise(); }
  void HandleLoopPointReached() { OnVideoStop.Raise(); }
};
