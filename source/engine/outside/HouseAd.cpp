#include "engine/outside/HouseAd.h"

#include <utility>

#include "engine/Engine.h"

void HouseAd::OnStart() {
  for (const Ref<SceneObject>& poster : posters) poster->Hide();
  if (!posters.empty()) engine->random.Pick(posters)->Show();
  Run(CountDown());
}

Routine HouseAd::CountDown() {
  const std::string text = label->text;
  collect->interactable = false;
  for (int left = seconds; left > 0; --left) {
    label->text = text + " IN " + std::to_string(left);
    co_await RealSeconds(1);
  }
  label->text = text;
  collect->interactable = true;
}

// Of two fingers on the two buttons, the first has decided.
void HouseAd::End(AdResult result) {
  Object().Destroy();
  std::exchange(ended, {})(result);
}

void HouseAd::Describe(Type<HouseAd>& type) {
  type.Field("seconds", &HouseAd::seconds)
      .Field("posters", &HouseAd::posters)
      .Field("collect", &HouseAd::collect)
      .Field("label", &HouseAd::label)
      .Action("Collect", &HouseAd::Collect)
      .Action("Skip", &HouseAd::Skip);
}
REGISTER_TYPE(HouseAd);
