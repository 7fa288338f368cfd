#pragma once

#include <string>

#include "engine/base/Type.h"

// A name in an author's file and what it becomes here.
struct MappingKey {
  std::string key;
  std::string notKey;  // names that hold this as well are meant otherwise
  std::string mappingKey;

  static void Describe(Type<MappingKey>& type) {
    type.Field("key", &MappingKey::key).Field("notKey", &MappingKey::notKey).Field("mappingKey", &MappingKey::mappingKey);
  }
};
