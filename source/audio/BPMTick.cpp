#include "audio/BPMTick.h"

#include "audio/IBeatTickReceiver.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"

REGISTER_TYPE(BPMTick);

void BPMTick::Describe(Type<BPMTick>& type) { type.Field("bpm", &BPMTick::bpm).Field("listTick", &BPMTick::listTick); }

void BPMTick::OnUpdate() {
  elapsedTime += engine->clock.delta;
  if (IsBeatDue(elapsedTime, 0, nextBeatIndex)) RaiseTick(bpm);
}

bool BPMTick::IsBeatDue(double time, double lag, int& nextIndex) {
  const double beat = bpm > 0 ? 60.0 / bpm : 0;
  timePerBeat = static_cast<float>(beat);
  if (beat == 0 || time - lag <= beat * nextIndex) return false;
  nextIndex = ClampToInt(time / beat + 1);
  return true;
}

void BPMTick::RaiseTick(int value) {
  onTick.Raise(value);
  const std::vector<Ref<SceneObject>> listed = listTick;  // a copy, because a receiver may change the list
  for (const Ref<SceneObject>& object : listed)
    if (auto* receiver = object ? object->Get<IBeatTickReceiver>() : nullptr) receiver->Tick(value);
}

void CommonExtensions::AddBeatTick(SceneObject& object) {
  BPMTick& clock = object.Add<BPMTick>();
  clock.bpm = 100;
  clock.listTick = {object};
}
