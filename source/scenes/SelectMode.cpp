#include "scenes/SelectMode.h"

#include "ads/AdsManager.h"
#include "state/LevelController.h"

void SelectMode::Reset() {
  currentDifficultMode = LevelController::ins->gameDifficultMode;
  RefreshDifficulty();
}

void SelectMode::Step(int by) {
  constexpr int COUNT = 3;
  currentDifficultMode = static_cast<Difficulty>((static_cast<int>(currentDifficultMode) + by + COUNT) % COUNT);
  RefreshDifficulty();
  AdsManager::ShowAdsAndLoading(false);
}

void SelectMode::RefreshDifficulty() {
  for (size_t i = 0; i < listDifficultMode.size(); ++i)
    listDifficultMode[i]->SetActive(i == static_cast<size_t>(currentDifficultMode));
}

void SelectMode::Describe(Type<SelectMode>& type) {
  type.Field("listDifficultMode", &SelectMode::listDifficultMode)
      .Action("NextMode", &SelectMode::NextMode)
      .Action("PreviousMode", &SelectMode::PreviousMode);
}
REGISTER_TYPE(SelectMode);
