#pragma once

#include <string>

#include "engine/base/Type.h"

// Translates a name in an author's file to the name that the game uses.
struct MappingKey {
  std::string key;         // a name in the author's file is replaced with `mappingKey` if it contains this text
  std::string notKey;      // a name that contains this text isn't replaced, even if it contains `key`
  std::string mappingKey;  // the game's name, which replaces the name in the author's file

  static void Describe(Type<MappingKey>& type) {
    type.Field("key", &MappingKey::key).Field("notKey", &MappingKey::notKey).Field("mappingKey", &MappingKey::mappingKey);
  }
};
