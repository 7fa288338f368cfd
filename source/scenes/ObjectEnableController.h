#pragma once

#include "engine/scene/Component.h"
#include "tuning/FeatureToggle.h"

// Shows its object if a value from the server is above 0, else hides it. Updates the object when new values arrive.
class ObjectEnableController : public Component {
 public:
  FeatureToggle name = FeatureToggle::DEFAULT;

  void OnStart() override;
  static void Describe(Type<ObjectEnableController>& type);

 private:
  void Refresh();

  static constexpr int defaultValue = 1;  // used while there is no value from the server
};
