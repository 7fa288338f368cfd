#pragma once

#include "engine/scene/Component.h"

// Keeps an animation in step with the song, even if the song starts in the middle, changes its speed or is paused. Plays the
// first state of the object's Animator, without raising its animation events. The animation's time is the song's time in
// seconds, or in beats if isInBeats is true.
class SongAnimation : public Component {
 public:
  bool isInBeats = false;
  float restsAt = 0;      // the moment that is shown while isFrozen is true, in seconds from the animation's start
  bool isFrozen = false;  // true: the animation stands still, because its stage is used for another song

  void OnUpdate() override;
  static void Describe(Type<SongAnimation>& type) {
    type.Field("isInBeats", &SongAnimation::isInBeats).Field("restsAt", &SongAnimation::restsAt);
  }
};
