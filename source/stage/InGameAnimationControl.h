#pragma once

#include "engine/scene/Component.h"

// Settings of an animation that a stage shows before a song, after it, or when the song is lost.
class InGameAnimationControl : public Component {
 public:
  bool canIgnore = true;  // whether the player may skip the animation
  bool isPlayed = false;  // whether the animation has been shown; each is shown only once per scene

  static void Describe(Type<InGameAnimationControl>& type) {
    type.Field("canIgnore", &InGameAnimationControl::canIgnore).Field("isPlayed", &InGameAnimationControl::isPlayed);
  }
};
