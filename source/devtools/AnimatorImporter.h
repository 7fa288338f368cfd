#pragma once

#include <string>
#include <vector>

#include "ads/MappingKey.h"
#include "engine/files/Resources.h"

// Tells content tools how to translate the frame names of a purchased sprite sheet to animation states.
class AnimatorImporter : public DataAsset {
 public:
  std::vector<std::string> characterKeywords{"left", "right", "up", "down"};
  std::vector<MappingKey> mappingKeys;
  std::string idleStateName = "Idle";
  std::string idleXmlFilter = "idle";

  static void Describe(Type<AnimatorImporter>& type);
};
