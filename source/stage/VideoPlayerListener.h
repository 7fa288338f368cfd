#pragma once

#include "engine/film/VideoSurface.h"
#include "engine/scene/Callbacks.h"

// Does what its author wants when a film begins and when it is over.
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
