#pragma once

#include "engine/base/Answer.h"
#include "engine/outside/Outside.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// The house's advertisement: a postcard in front of everything, to be looked at for a moment or skipped. It gives its answer
// when it goes, whatever ends it, and stays through scene loads. It counts real seconds, for the game may stand still.
class HouseAdCard : public Component {
 public:
  int seconds = 5;
  std::vector<Ref<Sprite>> postcards;  // one is shown
  Ref<Image> picture;
  Ref<Text> timeLeft;
  Ref<Button> collect;    // can be pressed once the time is over
  Ref<SceneObject> skip;  // shown until then
  Answer<AdResult> ended;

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
