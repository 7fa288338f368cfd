#pragma once

#include <string_view>

#include "engine/Engine.h"
#include "engine/files/Preferences.h"

// A saved value that is used like a variable: `if (SettingController::isVibration) ...`. It has no copy in memory, so a
// change takes effect everywhere immediately. Switches are saved as whole numbers; any above 0 is on.
template <class V>
class Setting {
 public:
  constexpr Setting(std::string_view key, V otherwise) : key(key), otherwise(otherwise) {}
  Setting(const Setting&) = delete;

  operator V() const {
    if constexpr (std::is_same_v<V, float>)
      return engine->preferences.GetFloat(key, otherwise);
    else if constexpr (std::is_same_v<V, bool>)
      return engine->preferences.GetInt(key, otherwise) > 0;
    else
      return engine->preferences.GetInt(key, otherwise);
  }

  Setting& operator=(V value) {
    if constexpr (std::is_same_v<V, float>)
      engine->preferences.SetFloat(key, value);
    else
      engine->preferences.SetInt(key, value);
    return *this;
  }

 private:
  const std::string_view key;
  const V otherwise;
};
