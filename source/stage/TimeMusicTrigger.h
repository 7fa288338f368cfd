#pragma once

#include "stage/DoTrigger.h"

// Runs the triggers in `listTrigger` once, at a given time of the song.
class TimeMusicTrigger : public Component {
 public:
  float timeTrigger = 0;  // seconds into the song
  std::vector<Ref<DoTrigger>> listTrigger;
  int numTriggerRandom = 0;  // how many triggers to fire, picked at random; below 1: all

  void SkipAll(float songTime);  // cancels the triggers if they were due before this time

  void OnUpdate() override;
  static void Describe(Type<TimeMusicTrigger>& type);

 private:
  bool isTriggered = false;
};
