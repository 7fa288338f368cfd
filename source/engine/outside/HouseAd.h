#pragma once

#include <string>
#include <vector>

#include "engine/outside/Outside.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// A card of the house in front of everything. Whoever looks at it for some seconds may collect; it can be left at any time.
class HouseAd : public Component {
 public:
  int seconds = 5;
  std::vector<Ref<SceneObject>> posters;  // one of them is shown, by chance
  Ref<Button> collect;
  Ref<Text> label;  // of that button: how long it takes
  Answer<AdResult> ended;

  void Collect() { End(AdResult::COLLECTED); }
  void Skip() { End(AdResult::SKIPPED); }

  void OnStart() override;
  void OnDestroy() override { End(AdResult::FAILED); }
  static void Describe(Type<HouseAd>& type);

 private:
  Routine CountDown();
  void End(AdResult result);
};
