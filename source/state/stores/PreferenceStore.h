#pragma once

#include <stdexcept>
#include <string>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/TypeName.h"
#include "engine/files/Preferences.h"

// The base class of the stores in this folder. Saves numbers and texts under a key, and keeps no copies in memory.
class PreferenceStore {
 public:
  template <class V>
  void Set(const std::string& key, const V& value) {
    if constexpr (std::is_same_v<V, int>) {
      Log::Info("typecode: Int32, 9");
      engine->preferences.SetInt(key, value);
    } else if constexpr (std::is_same_v<V, float>) {
      Log::Info("typecode: Single, 13");
      engine->preferences.SetFloat(key, value);
    } else if constexpr (std::is_convertible_v<V, std::string>) {
      Log::Info("typecode: String, 18");
      engine->preferences.SetText(key, value);
    } else {
      throw std::invalid_argument("Unsupport type: " + std::string(TypeName<V>()));
    }
  }

  template <class V>
  V Get(const std::string& key, const V& otherwise) const {
    if constexpr (std::is_same_v<V, int>)
      return engine->preferences.GetInt(key, otherwise);
    else if constexpr (std::is_same_v<V, float>)
      return engine->preferences.GetFloat(key, otherwise);
    else if constexpr (std::is_same_v<V, std::string>)
      return engine->preferences.GetText(key, otherwise);
    else
      throw std::invalid_argument("Unsupport type: " + std::string(TypeName<V>()));
  }

  void Delete(const std::string& key) { engine->preferences.Delete(key); }
};
