#pragma once

#include <vector>

#include "core/GameMode.h"
#include "engine/scene/SceneObject.h"

// Lets players choose a difficulty with the buttons "next" and "previous". After the last difficulty comes the first.
class SelectMode : public Component {
 public:
  Difficulty currentDifficultMode = Difficulty::normal;
  std::vector<Ref<SceneObject>> listDifficultMode;  // one label for each difficulty

  void Reset();  // selects the difficulty that is currently set in LevelController
  void NextMode() { Step(1); }
  void PreviousMode() { Step(-1); }

  void OnStart() override { Reset(); }
  static void Describe(Type<SelectMode>& type);

 private:
  void Step(int by);
  void RefreshDifficulty();
};
