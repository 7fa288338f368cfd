// What hits and misses do to score, combo and health, and how they look, sound and feel.
#include <cmath>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/outside/Outside.h"
#include "gameplay/ActiveBoosts.h"
#include "gameplay/GameController.h"
#include "gameplay/LuckyItemManager.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "hud/TouchEffect.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/TextScoreBonusEffect.h"
#include "tuning/GameConstants.h"
#include "ui/ImageAnimate.h"
#include "ui/SettingController.h"

static constexpr int SCORE_TOUCHED_PERFECT = 3, SCORE_TOUCHED_GOOD = 2, SCORE_TOUCHED_COOL = 1;

// --- score -----------------------------------------------------------------------------------------------------------

int GameController::GetScoreTouchedBonus(HitRating rating) const {
  switch (rating) {
    case HitRating::PERFECT:
      return tally.combo + SCORE_TOUCHED_PERFECT - 1;
    case HitRating::GOOD:
      return SCORE_TOUCHED_GOOD;
    case HitRating::COOL:
      return SCORE_TOUCHED_COOL;
    case HitRating::BAD:
      return 0;
  }
  return 0;
}

void GameController::AddScore(int points) {
  const float boost = LuckyItemManager::ins ? LuckyItemManager::ins->GetScoreBoost() : 1;
  updateScore(tally.score + static_cast<int>(static_cast<float>(points) * boost));
}

// --- ratings ---------------------------------------------------------------------------------------------------------

static std::string Offset(float seconds) { return WriteNumber(static_cast<int>(seconds * 100000) / 100.0f) + "ms"; }

HitRating GameController::PlayBoxTouchedEffectText(const BoxBase& box) {
  const HitRating rating = RateBoxHit(box);
  const bool isHeld = gameState == GameState::PAUSE_TUTORIAL;
  PlayBoxTouchedEffectTextByState(rating, Offset(isHeld ? 0 : GetCurrentTimePlay() - timeline.TimeOnLine(box)));
  return rating;
}

void GameController::PlayBoxTouchedEffectTextByState(HitRating rating, const std::string& offset) {
  tally.Hit(rating);
  GetTextScoreEffect().PlayEffectByState(rating, std::to_string(tally.combo), offset);
}

TextScoreBonusEffect& GameController::GetTextScoreEffect() {
  if (SceneObject* used = textTouchEffPool.GetItem()) return used->Need<TextScoreBonusEffect>();
  const TextScoreBonusEffect& original =
      mapData->textScoreBonusEffect ? *mapData->textScoreBonusEffect : *textScoreBonusEffect;
  TextScoreBonusEffect& effect = Instantiate(original, worldGame.get());
  effect.Object().position = {0, -2, 0};
  effect.Object().scale = glm::vec3(1.3f);
  effect.SetPool(textTouchEffPool);
  textTouchEffPool.Add(effect.Object());
  return effect;
}

// --- hits ------------------------------------------------------------------------------------------------------------

void GameController::TruePressButton(bool isOpponent) {
  musicController->musicPlayer->SetVolume(true, 1);
  if (!isOpponent || isTwoBoppelMode) engine->outside.haptics->Play(Haptics::Pulse::MEDIUM);
  stageCamera->focusTimer = 0;
}

void GameController::HandleTouchSuccessNote(BoxBase& box) {
  if (!box.isOpponent)
    healthBar->Increase(1);
  else if (mapData->enemyDamage > 0)
    healthBar->Decrease(mapData->enemyDamage, mapData->minHPRemainWhenEnemyDamage);
}

void GameController::UseLuckyStarBoost() {
  if (LuckyItemManager::ins && std::exchange(ActiveBoosts::isLuckyStarActive, false))
    LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStarItemBoost);
}

// --- misses ----------------------------------------------------------------------------------------------------------

void GameController::HandleMissNote(BoxBase& box) {
  MissNote(box.lane, box.IsLongNote() ? BoxBase::calculateLength(box.sizeY) : 1);
}

void GameController::MissNote(int lane, int damage) {
  DecreaseHP(static_cast<float>(damage));
  if (mapData->myPlayer) mapData->myPlayer->MissNote(lane);
  musicController->musicPlayer->SetVolume(true, 0);
  tally.Miss();
  onMissOrWrongTapBox.Raise(nullptr);
}

// A negative amount heals: stages do that.
void GameController::DecreaseHP(float amount) {
  LuckyItemManager* items = LuckyItemManager::ins.get();
  if (notDie || IsUnDying() || (items && items->IsNotLoseHpWhenMissNote())) return;
  healthBar->Decrease(amount);
  if (items && amount > 0) items->GenerateLuckyItem(LuckyItemType::LuckyStar);
}

void GameController::MissPressButton(int lane, const Board& board) {
  PlayTouchAnim(lane, board);
  const bool isFree = LuckyItemManager::ins && LuckyItemManager::ins->IsNotLoseHpWhenTouchWrong();
  if (!ActiveBoosts::isGhostTapActive && !isFree) MissNote(lane, mapData->hpReduceWhenPressWrong);
}

// --- the buttons of the lanes ----------------------------------------------------------------------------------------

// All buttons of the lane answer, but in a duel only the player's own.
void GameController::MoveButtons(int lane, const Board& board, Press press) {
  constexpr float DEPTH = 0.18f, PRESS_SECONDS = 0.1f;
  const auto move = [&](const std::vector<Ref<ImageAnimate>>& buttons, float depth) {
    if (lane < 0 || lane >= std::ssize(buttons)) return;
    ImageAnimate& button = *buttons[static_cast<size_t>(lane)];
    SceneObject& object = button.Object();
    KillTweens(object);
    if (press == Press::RELEASE) {
      button.Stop();
      TweenY(object, 0, PRESS_SECONDS);
      return;
    }
    button.isLoop = press == Press::HOLD;
    button.Play();
    Tween down = TweenY(object, depth, PRESS_SECONDS);
    if (press == Press::TAP) down.OnEnd(&object, [&object] { TweenY(object, 0, PRESS_SECONDS); });
  };
  if (!isTwoBoppelMode || !board.isNoteDownToUp) move(listTouchEffect, -DEPTH);
  if (board.isNoteDownToUp) move(listNoteTargetEffect, isTwoBoppelMode ? -DEPTH : DEPTH);  // that of a duel is turned
}

void GameController::PlayTouchAnim(int lane, const Board& board) { MoveButtons(lane, board, Press::TAP); }
void GameController::StartLoopTouchAnim(int lane, const Board& board) { MoveButtons(lane, board, Press::HOLD); }
void GameController::StopLoopTouchAnime(int lane, const Board& board) {
  MoveButtons(lane, board, Press::RELEASE);
  engine->outside.haptics->Stop();
}

// --- splashes --------------------------------------------------------------------------------------------------------

void GameController::addTouchEffect(const BoxBase& box, glm::vec3 position, int colorId, const SceneObject* effectTemplate) {
  if (!SettingController::IsShowNoteSplash) return;
  const SceneObject& original = effectTemplate       ? *effectTemplate
                                : mapData->tapEffect ? *mapData->tapEffect
                                                     : *touchEffectTemplate;
  SceneObjectPool& pool = touchEffectPoolHash[original.Need<TouchEffect>().id];
  SceneObject* object = pool.GetItem();
  if (!object) {
    object = &Instantiate(original);
    pool.Add(*object);
  }
  object->position = position;
  TouchEffect& effect = object->Need<TouchEffect>();
  effect.SetEffectDirection(isTwoBoppelMode && box.board->isNoteDownToUp);  // towards the other player
  effect.Play(colorId);
  Run(TakeBack(pool, *object, effect.time));
}

Routine GameController::TakeBack(SceneObjectPool& pool, Ref<SceneObject> object, float delay) {
  co_await Seconds(delay);
  if (object) pool.ReturnItem(*object);
}
