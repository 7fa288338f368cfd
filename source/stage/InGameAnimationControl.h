#pragma once

#include "engine/scene/Component.h"

// On each part of what a stage shows before a song, after it or when it is lost.
class InGameAnimationControl : public Component {
 public:
  bool canIgnore = true;  // the player may skip it
  bool isPlayed = false;  // each is shown once in a scene

  static void Describe(Type<InGameAnimationControl>& type) {
    type.Field("canIgnore", &InGameAnimationControl::canIgnore).Field("isPlayed", &InGameAnimationControl::isPlayed);
  }
};
