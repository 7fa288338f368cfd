#pragma once

#include <string>
#include <vector>

#include "ads/MappingKey.h"
#include "engine/files/Resources.h"

// For authors' tools: how the frame names of a bought sheet are turned into the states of an animation.
class AnimatorImporter : public DataAsset {
 public:
  std::vector<std::string> characterKeywords{"left", "right", "up", "down"};
  std::vector<MappingKey> mappingKeys;
  std::string idleStateName = "Idle";
  std::string idleXmlFilter = "idle";

  static void Describe(Type<AnimatorImporter>& type);
};
