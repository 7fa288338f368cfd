#pragma once

#include "engine/scene/Component.h"

// Moves the first state of its object's animator along the song, so that keys stand at seconds of the music, or at its
// beats: wherever the song begins, however fast it goes, and while it waits. Timed calls are left out.
class SongAnimation : public Component {
 public:
  bool isInBeats = false;
  float restsAt = 0;       // where it stands still while the stage is lent to another song
  bool isResting = false;  // it is

  void OnUpdate() override;
  static void Describe(Type<SongAnimation>& type) {
    type.Field("isInBeats", &SongAnimation::isInBeats).Field("restsAt", &SongAnimation::restsAt);
  }
};
