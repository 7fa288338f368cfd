#pragma once

#include <string>
#include <vector>

#include "stage/DoTrigger.h"

// Fires when another detector that it waits for begins to touch its collider. Each of the two decides for itself.
class ColliderDetector : public Component {
 public:
  std::vector<Ref<DoTrigger>> triggers;
  std::string myID;                   // as others know it
  std::vector<std::string> otherIDs;  // whom it waits for

  void OnContact(Component& other) override;
  static void Describe(Type<ColliderDetector>& type);
};
