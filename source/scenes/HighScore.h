#pragma once

#include <string>

#include "engine/scene/Component.h"

// The best score that is saved under a key; hidden as long as there is none.
class HighScore : public Component {
 public:
  std::string id;  // the key

  void RefreshInfo(const std::string& key);

  void OnStart() override { RefreshInfo(id); }
  static void Describe(Type<HighScore>& type);
};
