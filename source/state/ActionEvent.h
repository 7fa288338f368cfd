#pragma once

#include "engine/files/Resources.h"

// Something that an animation of a stage lets happen and an achievement may wait for.
class ActionEvent : public DataAsset {
 public:
  std::string eventId;

  static void Describe(Type<ActionEvent>& type);
};
