#pragma once

#include "state/GameIntroData.h"
#include "state/stores/PreferenceStore.h"

// Which clips the home screen has already opened with.
class GameIntroStore : public PreferenceStore {
 public:
  bool IsIntroShown(const GameIntroData& intro) const { return Get(Key(intro), 0) != 0; }
  void SetIntroShown(const GameIntroData& intro) { Set(Key(intro), 1); }

 private:
  static std::string Key(const GameIntroData& intro) { return "gameintro-" + intro.url; }
};
