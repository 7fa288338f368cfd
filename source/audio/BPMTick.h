#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Raises onTick on each beat of the tempo `bpm`. The first beat comes at once. The event's argument is the tempo.
class BPMTick : public Component {
 public:
  int bpm = 0;            // beats per minute; 0: no beats
  float timePerBeat = 0;  // seconds; 0 if bpm is 0
  // Objects whose IBeatTickReceiver component is called on each beat. The list may change at any time.
  std::vector<Ref<SceneObject>> listTick;
  Event<int> onTick;

  void OnUpdate() override;
  static void Describe(Type<BPMTick>& type);

 protected:
  void RaiseTick(int value);
  // Returns true if the beat with the index `nextIndex` is due, and then sets `nextIndex` to the following beat. `lag` is
  // the delay of all beats, in seconds.
  bool IsBeatDue(double time, double lag, int& nextIndex);

 private:
  int nextBeatIndex = 0;
  double elapsedTime = 0;
};

namespace CommonExtensions {

void AddBeatTick(SceneObject& object);  // adds a BPMTick that calls this object 100 times a minute

}  // namespace CommonExtensions
