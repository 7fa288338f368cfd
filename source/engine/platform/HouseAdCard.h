#pragma once

#include "engine/base/Callback.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// A house ad: a postcard that covers the screen until the player skips it, or collects the reward after some seconds. The
// card survives scene loads, and calls `ended` whenever it is destroyed. It counts real seconds, because the game may be
// paused.
class HouseAdCard : public Component {
 public:
  int seconds = 5;
  std::vector<Ref<Sprite>> postcards;  // one of these is shown
  Ref<Image> picture;
  Ref<Text> timeLeft;
  Ref<Button> collect;    // ends the ad with a reward; can be pressed after `seconds`
  Ref<SceneObject> skip;  // ends the ad early, without a reward; hidden once `collect` can be pressed
  Callback<AdResult> ended;

  void Collect() { End(AdResult::COLLECTED); }
  void Skip() { End(AdResult::SKIPPED); }

  void OnStart() override;
  void OnDestroy() override;
  static void Describe(Type<HouseAdCard>& type);

 private:
  Routine CountDown();
  void End(AdResult how);

  AdResult result = AdResult::SKIPPED;
};
