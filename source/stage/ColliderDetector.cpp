#include "stage/ColliderDetector.h"

#include <algorithm>

#include "engine/scene/SceneObject.h"

REGISTER_TYPE(ColliderDetector);

void ColliderDetector::Describe(Type<ColliderDetector>& type) {
  type.Field("triggers", &ColliderDetector::triggers)
      .Field("myID", &ColliderDetector::myID)
      .Field("otherIDs", &ColliderDetector::otherIDs);
}

void ColliderDetector::OnContact(Component& other) {
  const auto* detector = other.Object().Get<ColliderDetector>();
  if (detector && std::ranges::find(otherIDs, detector->myID) != otherIDs.end()) DoTrigger::FireAll(triggers);
}
