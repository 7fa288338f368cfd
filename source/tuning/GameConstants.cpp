#include "tuning/GameConstants.h"

std::vector<GameConstants::Tuned>& GameConstants::AllTuned() {
  static std::vector<Tuned> all;
  return all;
}

void GameConstants::SetDefaults() {
  for (const Tuned& tuned : AllTuned()) std::visit([](const auto& place) { *place.value = place.original; }, tuned.place);
}
