#pragma once

#include "engine/files/Resources.h"

// An event that a stage's animation can raise, and that an achievement can wait for.
class ActionEvent : public DataAsset {
 public:
  std::string eventId;

  static void Describe(Type<ActionEvent>& type);
};
