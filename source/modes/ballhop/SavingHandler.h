#pragma once

#include "core/Singleton.h"

// Loads and saves the best score. After a better run, callers set bestScore and call SaveData.
class SavingHandler : public Singleton<SavingHandler> {
 public:
  int bestScore = 0;

  void LoadData();
  void SaveData();

  void OnWake() override { LoadData(); }
  static void Describe(Type<SavingHandler>&) {}
};
