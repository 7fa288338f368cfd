#pragma once

#include "stage/DoTrigger.h"

// Fires its triggers at a moment of the song, once.
class TimeMusicTrigger : public Component {
 public:
  float timeTrigger = 0;  // seconds of the song
  std::vector<Ref<DoTrigger>> listTrigger;
  int numTriggerRandom = 0;  // so many of them, picked by chance; below 1: all

  void SkipAll(float songTime);  // what should have happened before that time never will

  void OnUpdate() override;
  static void Describe(Type<TimeMusicTrigger>& type);

 private:
  bool isTriggered = false;
};
