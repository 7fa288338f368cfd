#include "modes/ballhop/SkipballGameController.h"

#include <algorithm>
#include <limits>

#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/ui/Text.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/Tally.h"
#include "gameplay/stagecraft/TextGameController.h"
#include "hud/HealthBar.h"
#include "modes/ballhop/CameraShake.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/SkipballGameManager.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "state/PlayResult.h"
#include "tuning/SkipballConfig.h"

REGISTER_TYPE(SkipballGameController);

void SkipballGameController::PrepareMode() {
  PrepareStage();
  ClipNewStage();
  if (LevelController::ins->isSwapCharacter != musicController->currentSong->isDataSwap) Music().Chart().SwapSides();
  ball->ChangeSpeed();
  SkipballGameManager::ins->InitGame();
  Music().onTimeSet.Add(SkipballGameManager::ins->levelGenerator.get(), &LevelGenerator::SkipTo);
  ball->onLanded.Add(this, &SkipballGameController::OnLanded);
  ball->onMissed.Add(this, &SkipballGameController::OnMissed);
  onGameState.Add(this, &SkipballGameController::FollowState);
}

// Puts the stage on the horizon and scales it with the width of the window, which may change at any moment.
void SkipballGameController::FitStage() {
  SceneObject& stage = *stageCamera->background;
  const float aspect = WindowAspect();
  stage.scale *= aspect / std::exchange(stageAspect, aspect);
  const Ref<Character>& singer = mapData->myPlayer ? mapData->myPlayer : mapData->opPlayer;
  if (singer) stage.SetWorldPosition(stage.WorldPosition() - glm::vec3(0, singer->GetFootPosition().y, 0));
}

float SkipballGameController::WindowAspect() { return std::clamp(engine->screen.Aspect(), PHONE, WIDEST); }

// Prepares the stage for this mode, which skips the animations before and after a song.
void SkipballGameController::PrepareStage() {
  FitStage();
  stageCamera->introZoomDone = true;
  stageCamera->focusSwitchInterval = std::numeric_limits<float>::max();  // only notes may turn the camera to a singer
  for (auto* shows : {&mapData->listStartAnimation, &mapData->listEndAnimation, &mapData->listLoseAnimation}) shows->clear();
}

// Hides the parts of a new stage that are below the horizon, where the road is. The stage may change during the song.
void SkipballGameController::ClipNewStage() {
  SceneObject& newest = *mapData->Object().Children().back();
  if (clippedStage == newest) return;
  clippedStage = newest;
  for (auto* picture : stageCamera->background->AllBelow<SpriteRenderer>(SceneObject::Search::ALL))
    picture->mask = MaskMode::INSIDE;
  // Masks have no effect on texts, so texts below the horizon are disabled instead. The letters of a TextGameController stay
  // visible, because the player has to tap them.
  for (auto* words : stageCamera->background->AllBelow<Text>(SceneObject::Search::ALL)) {
    const bool isToSpell = words->Object().GetAbove<TextGameController>();
    if (words->Object().WorldPosition().y < 0 && !isToSpell) words->SetEnabled(false);
  }
  mapData->textScoreBonusEffect = nullptr;
}

void SkipballGameController::OnUpdate() {
  GameController::OnUpdate();
  const bool isOnStage = isGameStarted && gameState != GameState::PRE_GAME_OVER;  // false once the song has ended
  if (isOnStage && WindowAspect() != stageAspect) FitStage();
  if (!isPlaying()) return;
  ClipNewStage();
  LetOpponentSing();
}

void SkipballGameController::LetOpponentSing() {
  SkipballNote* note = Music().GetOpNoteByTime(GetCurrentTimePlay(), true);
  if (!note) return;
  Sing(mapData->opPlayer, *note);
  TruePressButton(true);
  FocusSinger(*note);
}

void SkipballGameController::Sing(const Ref<Character>& singer, const SkipballNote& note) {
  if (!singer) return;
  if (!note.IsLong()) return singer->Sing(note.noteId);
  if (!note.isLongContinuation) return singer->SingLongStart(note.noteId);
  if (note.isLongEnd) singer->SingLongEnd(note.noteId);
}

void SkipballGameController::FocusSinger(SkipballNote& note) {
  if (std::exchange(note.isFocusHandled, true)) return;
  const auto sung = [](const SkipballNote& one) {
    std::string tag = one.tag;
    std::erase(tag, '"');
    return StageCamera::SungNote{!one.mustHit, tag};
  };
  if (note.next)
    stageCamera->FollowNote(sung(note), sung(*note.next), ball->DistanceAt(note.next->time - note.time), !note.previous);
  else
    stageCamera->FollowNote(sung(note), {}, 0, !note.previous);
}

// --- landings --------------------------------------------------------------------------------------------------------

void SkipballGameController::OnLanded(Platform& platform, float distance) {
  platform.Hit(distance < SkipballConfig::PERFECT_DISTANCE);
  if (!platform.noteData) return;
  GetPlayResult().OnPressedLane(platform.currentLane);
  Sing(mapData->myPlayer, *platform.noteData);
  SkipballGameManager::ins->ShowRing(platform.Object().position);
  RateLanding(distance);
  healthBar->Increase(1);
  TruePressButton(false);
  ++tally->playerNoteCount;
  FocusSinger(*platform.noteData);
}

void SkipballGameController::RateLanding(float distance) {
  static constexpr struct {
    float distance;
    HitRating rating;
    int points;
  } BANDS[] = {{SkipballConfig::PERFECT_DISTANCE, HitRating::PERFECT, SkipballConfig::SCORE_PERFECT},
               {SkipballConfig::GOOD_DISTANCE, HitRating::GOOD, SkipballConfig::SCORE_GOOD},
               {SkipballConfig::COOL_DISTANCE, HitRating::COOL, SkipballConfig::SCORE_COOL},
               {std::numeric_limits<float>::max(), HitRating::BAD, SkipballConfig::SCORE_BAD}};
  const auto* band = std::ranges::find_if(BANDS, [&](const auto& one) { return distance <= one.distance; });
  tally->SetScore(tally->score + band->points);
  PlayBoxTouchedEffectTextByState(band->rating);
}

void SkipballGameController::OnMissed(Platform& platform) {
  constexpr float SHUDDER_SECONDS = 0.5f;
  SkipballGameManager::ins->shudder->Shake(SHUDDER_SECONDS);
  if (!platform.noteData) return;
  FocusSinger(*platform.noteData);
  ++tally->playerNoteCount;
  const bool isFree = LuckyItemManager::ins && LuckyItemManager::ins->IsNotLoseHpWhenTouchWrong();
  // A miss costs health even on a stage where a wrong tap costs none.
  if (!isFree && !ActiveBoosts::isGhostTapActive)
    MissNote(platform.noteID, std::max(mapData->hpReduceWhenPressWrong, 1));
  else if (mapData->myPlayer)
    mapData->myPlayer->MissNote(platform.noteID);
}

// --- pauses ----------------------------------------------------------------------------------------------------------

// Moves the ball back to the last platform when a pause begins, and again when it ends, because the player may have changed
// the note delay in between. Lets the ball drift when the song is over.
void SkipballGameController::FollowState(GameState state) {
  const bool wasPaused = std::exchange(isPaused, state == GameState::PAUSE);
  if ((isPaused || wasPaused) && GetCurrentTimePlay() > 0) ball->Revive();
  if (state == GameState::GAME_OVER || state == GameState::PRE_GAME_OVER) ball->StopMoving(state == GameState::GAME_OVER);
}

void SkipballGameController::Revival(bool half) {
  GameController::Revival(half);
  const float rewound = GetCurrentTimePlay();
  ball->Revive();
  healthBar->undyingUntil += GetCurrentTimePlay() - rewound;
}

void SkipballGameController::Describe(Type<SkipballGameController>& type) {
  type.Base<GameController>().Field("ball", &SkipballGameController::ball);
}
