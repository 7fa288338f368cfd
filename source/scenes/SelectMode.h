#pragma once

#include <vector>

#include "core/GameMode.h"
#include "engine/scene/SceneObject.h"

// Steps through the difficulties, round and round. Whoever starts a song from this screen takes the one that it shows.
class SelectMode : public Component {
 public:
  Difficulty currentDifficultMode = Difficulty::normal;
  std::vector<Ref<SceneObject>> listDifficultMode;  // a label for each

  void Reset();  // to the session's
  void NextMode() { Step(1); }
  void PreviousMode() { Step(-1); }

  void OnStart() override { Reset(); }
  static void Describe(Type<SelectMode>& type);

 private:
  void Step(int by);
  void RefreshDifficulty();
};
