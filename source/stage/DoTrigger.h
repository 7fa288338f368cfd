#pragma once

#include <vector>

#include "engine/scene/Component.h"

// Something that happens when another object says so: a beat, a contact, a moment of the music. Whoever decides the moment
// holds this type and need not know which kind it fires.
class DoTrigger : public Component {
 public:
  virtual void Trigger() {}

  static void FireAll(const std::vector<Ref<DoTrigger>>& triggers);  // in order; those that are gone are passed over
  static void Describe(Type<DoTrigger>& type);
};
