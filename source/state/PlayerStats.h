#pragma once

#include <string>

#include "engine/base/Numbers.h"

// How often the player has played, which characters are unlocked, and which gun is in use.
class PlayerStats {
 public:
  static inline bool freeRevivalUsed = false;  // whether the free revival of this launch has been offered
  static inline bool isFirstHomeVisit = true;  // true until the home screen opens for the first time since the launch

  static void OnLaunch() {
    freeRevivalUsed = false;
    isFirstHomeVisit = true;
  }

  static int GetNumberTimePlayGame();  // how often the game was launched
  static void SetNumberTimePlayGame(int count);
  static void IncreaseNumberTimePlayGame() { SetNumberTimePlayGame(ClampToInt(GetNumberTimePlayGame() + 1.0)); }
  static int GetNumberTimePlaySong();
  static void SetNumberTimePlaySong(int count);
  static void IncreaseNumberTimePlaySong() { SetNumberTimePlaySong(ClampToInt(GetNumberTimePlaySong() + 1.0)); }

  static bool IsCharacterUnlocked(const std::string& characterId);
  static void SetCharacterUnlocked(const std::string& characterId, int value);  // above 0: unlocked
  static int GetPlayerExp();

  static std::string GetCurrentGunId();
  static void SetCurrentGunId(const std::string& gunId);
};
