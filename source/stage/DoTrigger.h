#pragma once

#include <vector>

#include "engine/scene/Component.h"

// The base class of actions that other objects can start: on a beat, on contact, or at a certain time of the song.
class DoTrigger : public Component {
 public:
  virtual void Trigger() {}

  static void FireAll(const std::vector<Ref<DoTrigger>>& triggers);  // fires all triggers in order, except destroyed ones
  static void Describe(Type<DoTrigger>& type);
};
