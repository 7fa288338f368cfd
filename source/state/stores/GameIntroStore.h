#pragma once

#include "state/GameIntroData.h"
#include "state/stores/PreferenceStore.h"

// Saves which intro videos the home screen has already shown.
class GameIntroStore : public PreferenceStore {
 public:
  bool IsIntroShown(const GameIntroData& intro) const { return Get(Key(intro), 0) != 0; }
  void SetIntroShown(const GameIntroData& intro) { Set(Key(intro), 1); }

 private:
  static std::string Key(const GameIntroData& intro) { return "gameintro-" + intro.url; }
};
