#pragma once

#include "engine/scene/Component.h"
#include "tuning/FeatureToggle.h"

// Shows or hides its object as the game's operators want it, also when their word comes only later.
class ObjectEnableController : public Component {
 public:
  FeatureToggle name = FeatureToggle::DEFAULT;

  void OnStart() override;
  static void Describe(Type<ObjectEnableController>& type);

 private:
  void Refresh();

  static constexpr int defaultValue = 1;  // as long as nobody has said anything
};
