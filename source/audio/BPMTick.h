#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Turns a tempo into beats, at most one a frame. The first comes at once. A beat says the tempo, not its number.
class BPMTick : public Component {
 public:
  int bpm = 0;                             // beats a minute; 0: none
  float timePerBeat = 0;                   // seconds, at the present tempo; 0: there are no beats
  std::vector<Ref<SceneObject>> listTick;  // on each beat the first IBeatTickReceiver of each; may change at any time
  Event<int> onTick;

  void OnUpdate() override;
  static void Describe(Type<BPMTick>& type);

 protected:
  void RaiseTick(int value);
  // Whether the beat of this index has begun, seen `lag` seconds late; then the index goes on to the next one.
  bool HasBeatCome(double time, double lag, int& nextIndex);

 private:
  int nextBeatIndex = 0;
  double elapsedTime = 0;
};

namespace CommonExtensions {

void AddBeatTick(SceneObject& object);  // a beat of its own, 100 a minute

}  // namespace CommonExtensions
