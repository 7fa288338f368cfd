#pragma once

#include <string>

#include "engine/scene/Component.h"

// Shows the player's high score. Hides its object if there is no high score.
class HighScore : public Component {
 public:
  std::string id;  // key under which the high score is saved

  void RefreshInfo(const std::string& key);

  void OnStart() override { RefreshInfo(id); }
  static void Describe(Type<HighScore>& type);
};
