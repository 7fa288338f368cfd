#pragma once

#include <string>

#include "engine/base/Type.h"

// For authors' tools: how to translate names from another program's file to the game's names. The game doesn't use it.
struct MappingKey {
  std::string key;         // a name that contains this text is replaced with `mappingKey`
  std::string notKey;      // a name that contains this text isn't replaced, even if it contains `key`
  std::string mappingKey;  // the name that the game uses

  static void Describe(Type<MappingKey>& type) {
    type.Field("key", &MappingKey::key).Field("notKey", &MappingKey::notKey).Field("mappingKey", &MappingKey::mappingKey);
  }
};
