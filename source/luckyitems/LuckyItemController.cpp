#include "luckyitems/LuckyItemController.h"

#include <algorithm>

#include "engine/Engine.h"
#include "gameplay/GameController.h"
#include "hud/HealthBar.h"

// --- one kind --------------------------------------------------------------------------------------------------------

bool LuckyItemController::CanGenerateItem() const {
  if (itemInfo.numberItemMax != -1 && numberItemGenerated >= itemInfo.numberItemMax) return false;
  return engine->random.Range(0, 100) < GetActivationProbability();
}

void LuckyItemController::GenerateItem() {
  LuckyItem& item = TakeItem();
  item.Object().Show();
  item.Init(itemInfo);
  ++numberItemGenerated;
}

LuckyItem& LuckyItemController::TakeItem() {
  const auto free =
      std::ranges::find_if(luckyItems, [](const auto& item) { return !item->IsStarted() && !item->IsActivating(); });
  if (free != luckyItems.end()) return **free;
  return *luckyItems.emplace_back(Instantiate(*itemInfo.itemPrefab, &Object()).Need<LuckyItem>());
}

int LuckyStarItemController::GetActivationProbability() const {
  if (!HealthBar::ins) return 0;
  const float health = HealthBar::ins->currentHealth * 100 / HealthBar::ins->MAX_HEALTH;
  if (health > static_cast<float>(percentHp1)) return probability_hp1;
  return health > static_cast<float>(percentHp2) ? probability_hp2 : probability_hp3;
}

// --- all kinds -------------------------------------------------------------------------------------------------------

bool LuckyItems::GenerateLuckyItem(LuckyItemType type) {
  const auto kind = std::ranges::find(luckyItemsController, type, [](const auto& one) { return one->itemInfo.type; });
  if (kind == luckyItemsController.end() || !(*kind)->CanGenerateItem()) return false;
  (*kind)->GenerateItem();
  return true;
}

template <class Test>
std::vector<LuckyItem*> LuckyItems::Items(Test test) const {
  std::vector<LuckyItem*> items;
  for (const auto& kind : luckyItemsController)
    for (const auto& item : kind->AllLuckyItems())
      if (test(*item)) items.push_back(item.get());
  return items;
}

std::vector<LuckyItem*> LuckyItems::Activating() const {
  return Items([](const LuckyItem& item) { return item.IsActivating(); });
}

// Adds a listener that makes all items disappear at the end of the song, so that none covers the result.
void LuckyItems::OnStart() {
  GameController::THIS->onGameState.Add(this, [this](GameController::GameState state) {
    if (state != GameController::GameState::PRE_GAME_OVER) return;
    for (LuckyItem* item : Items([](const LuckyItem&) { return true; })) item->End();
  });
}

// If several items are within reach, catches the one that is furthest along the way of the notes: the lowest one or, if the
// notes rise, the highest one.
bool LuckyItems::HandleTouch(float x, float y, float, bool isNoteDownToUp) {
  const auto caught = Items([&](const LuckyItem& item) { return item.IsStarted() && item.IsTouched({x, y}); });
  if (caught.empty()) return false;
  const float way = isNoteDownToUp ? -1.0f : 1.0f;
  (*std::ranges::min_element(caught, {}, [&](const LuckyItem* item) {
    return way * item->Object().WorldPosition().y;
  }))->OnActivate();
  return true;
}

float LuckyItems::GetScoreBoost() const {
  float boost = 1;
  for (const LuckyItem* item : Activating()) boost += item->itemInfo.scoreBoostRate;
  return boost;
}
bool LuckyItems::IsNotLoseHpWhenMissNote() const {
  return std::ranges::any_of(Activating(), [](const LuckyItem* item) { return item->itemInfo.isNotLoseHPWhenMissNote; });
}
bool LuckyItems::IsNotLoseHpWhenTouchWrong() const {
  return std::ranges::any_of(Activating(), [](const LuckyItem* item) { return item->itemInfo.isNotLoseHpWhenTouchWrong; });
}

// --- data ------------------------------------------------------------------------------------------------------------

void LuckyItemController::Describe(Type<LuckyItemController>& type) {
  type.Field("itemInfo", &LuckyItemController::itemInfo);
}
void LuckyStarItemController::Describe(Type<LuckyStarItemController>& type) {
  type.Base<LuckyItemController>()
      .Field("percentHp1", &LuckyStarItemController::percentHp1)
      .Field("percentHp2", &LuckyStarItemController::percentHp2)
      .Field("probability_hp1", &LuckyStarItemController::probability_hp1)
      .Field("probability_hp2", &LuckyStarItemController::probability_hp2)
      .Field("probability_hp3", &LuckyStarItemController::probability_hp3);
}
void LuckyItems::Describe(Type<LuckyItems>& type) { type.Field("luckyItemsController", &LuckyItems::luckyItemsController); }
REGISTER_TYPE(LuckyItemController);
REGISTER_TYPE(LuckyStarItemController);
REGISTER_TYPE(LuckyItems);
