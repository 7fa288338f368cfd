#pragma once

#include <string>
#include <vector>

#include "ads/MappingKey.h"
#include "engine/files/Resources.h"

// Settings for importing purchased sprite sheets: they map the words in a frame's name to animation states. The game itself
// doesn't use them.
class AnimatorImporter : public DataAsset {
 public:
  std::vector<std::string> characterKeywords{"left", "right", "up", "down"};
  std::vector<MappingKey> mappingKeys;
  std::string idleStateName = "Idle";
  std::string idleXmlFilter = "idle";

  static void Describe(Type<AnimatorImporter>& type);
};
