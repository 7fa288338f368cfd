#include "modes/ballhop/SkipballGameManager.h"

#include "modes/ballhop/GameTheme.h"
#include "modes/ballhop/RoundRingEffect.h"
#include "modes/ballhop/SkipballGameController.h"
#include "tuning/SkipballConfig.h"

void SkipballGameManager::InitGame() {
  gameController->Music().resetData();
  levelGenerator->Init();
  levelGenerator->SkipTo(gameController->GetCurrentTimePlay());
  player->Reset();
  gameTheme->RandomTheme();
}

void SkipballGameManager::Replay() {
  gameController->tally.Reset();
  gameController->Music().SetTimePlayMusic(gameController->Music().GetSongStart());
  InitGame();
}

void SkipballGameManager::AddScore(float distance, glm::vec3 place) {
  static constexpr struct {
    float distance;
    HitRating rating;
    int points;
  } BANDS[] = {{SkipballConfig::PERFECT_DISTANCE, HitRating::PERFECT, SkipballConfig::SCORE_PERFECT},
               {SkipballConfig::GOOD_DISTANCE, HitRating::GOOD, SkipballConfig::SCORE_GOOD},
               {SkipballConfig::COOL_DISTANCE, HitRating::COOL, SkipballConfig::SCORE_COOL},
               {std::numeric_limits<float>::max(), HitRating::BAD, SkipballConfig::SCORE_BAD}};
  SceneObject& ring = roundRingPool->GetItem();
  ring.position = place;
  ring.Need<RoundRingEffect>().Init(*roundRingPool, gameTheme->currentGameColor);
  const auto* band = std::ranges::find_if(BANDS, [&](const auto& one) { return distance <= one.distance; });
  gameController->updateScore(gameController->tally.score + band->points);
  gameController->PlayBoxTouchedEffectTextByState(band->rating);
}

void SkipballGameManager::Describe(Type<SkipballGameManager>& type) {
  type.Field("gameController", &SkipballGameManager::gameController)
      .Field("player", &SkipballGameManager::player)
      .Field("levelGenerator", &SkipballGameManager::levelGenerator)
      .Field("gameTheme", &SkipballGameManager::gameTheme)
      .Field("roundRingPool", &SkipballGameManager::roundRingPool)
      .Action("InitGame", &SkipballGameManager::InitGame)
      .Action("Replay", &SkipballGameManager::Replay);
}
REGISTER_TYPE(SkipballGameManager);
