#pragma once

#include <string>
#include <vector>

#include "stage/DoTrigger.h"

// Fires its triggers when its object touches another object that has a ColliderDetector with one of the otherIDs.
class ColliderDetector : public Component {
 public:
  std::vector<Ref<DoTrigger>> triggers;
  std::string myID;                   // other detectors react to this one if their otherIDs contain this id
  std::vector<std::string> otherIDs;  // ids of the detectors that this one reacts to

  void OnContact(Component& other) override;
  static void Describe(Type<ColliderDetector>& type);
};
