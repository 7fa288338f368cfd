#pragma once

#include "engine/film/VideoSurface.h"

// Makes a stage's video fill the whole screen, even while the camera moves or zooms.
class AutoSetMainCamera : public Component {
 public:
  Ref<VideoSurface> videoPlayer;

  void OnWake() override;
  static void Describe(Type<AutoSetMainCamera>& type) { type.Field("videoPlayer", &AutoSetMainCamera::videoPlayer); }
};
