#pragma once

#include <string>

#include "engine/base/Type.h"

// Translates a name in an author's file to the name that the game uses.
struct MappingKey {
  std::string key;         // names that contain this text are translated
  std::string notKey;      // exception: names that also contain this text stay as they are
  std::string mappingKey;  // the name that the game uses

  static void Describe(Type<MappingKey>& type) {
    type.Field("key", &MappingKey::key).Field("notKey", &MappingKey::notKey).Field("mappingKey", &MappingKey::mappingKey);
  }
};
