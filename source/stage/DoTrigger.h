#pragma once

#include <vector>

#include "engine/scene/Component.h"

// The base class of actions that other objects can start: on a beat, on contact, or at a certain time of the song.
class DoTrigger : public Component {
 public:
  virtual void Trigger() {}

  static void FireAll(const std::vector<Ref<DoTrigger>>& triggers);  // in order; ignores destroyed triggers
  static void Describe(Type<DoTrigger>& type);
};
