#pragma once

#include "core/Singleton.h"

// One best score. Whoever beats it says so, and saves it.
class SavingHandler : public Singleton<SavingHandler> {
 public:
  int bestScore = 0;

  void LoadData();
  void SaveData();

  void OnWake() override { LoadData(); }
  static void Describe(Type<SavingHandler>&) {}
};
