#pragma once

#include "engine/film/VideoSurface.h"

// For a stage's film: it fills the picture, whatever part of the stage the camera looks at.
class AutoSetMainCamera : public Component {
 public:
  Ref<VideoSurface> videoPlayer;

  void OnWake() override;
  static void Describe(Type<AutoSetMainCamera>& type) { type.Field("videoPlayer", &AutoSetMainCamera::videoPlayer); }
};
