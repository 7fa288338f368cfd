#pragma once

#include <string>

#include "engine/base/Numbers.h"

// How often this player has played, and what belongs to them.
class PlayerStats {
 public:
  static inline bool freeRevivalUsed = false;  // in this run
  static inline bool isFirstHomeVisit = true;  // of this run

  static void BeginRun() {
    freeRevivalUsed = false;
    isFirstHomeVisit = true;
  }

  static int GetNumberTimePlayGame();  // launches
  static void SetNumberTimePlayGame(int count);
  static void IncreaseNumberTimePlayGame() { SetNumberTimePlayGame(ToWhole(GetNumberTimePlayGame() + 1.0)); }
  static int GetNumberTimePlaySong();
  static void SetNumberTimePlaySong(int count);
  static void IncreaseNumberTimePlaySong() { SetNumberTimePlaySong(ToWhole(GetNumberTimePlaySong() + 1.0)); }

  static bool IsCharacterUnlocked(const std::string& characterId);
  static void SetCharacterUnlocked(const std::string& characterId, int value);  // above 0: unlocked
  static int GetPlayerExp();

  static std::string GetCurrentGunId();
  static void SetCurrentGunId(const std::string& gunId);
};
