#include "luckyitems/LuckyStarItem.h"

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/motion/Tween.h"
#include "gameplay/Board.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/stagecraft/OnTapSprite.h"

// --- the starfish in the lanes ---------------------------------------------------------------------------------------

static constexpr int LAST_LANE = 3;

void LuckyStarItem::Init(const LuckyItemInfo& info) {
  LuckyItem::Init(info);
  beatCount = 0;
  currentLane = engine->random.Range(0, LAST_LANE + 1);
  Object().scale = glm::vec3(1);
  Object().SetWorldPosition({LaneX(), defaultPosY, 0});
}

void LuckyStarItem::OnStart() {
  fallSpeed = MusicController::ins->boxSpeed * speedRate;
  MusicController::ins->onBPMTick.Add(this, &LuckyStarItem::OnBeatTick);
}

void LuckyStarItem::OnUpdate() {
  constexpr float OUT_OF_SIGHT = -10;
  LuckyItem::OnUpdate();
  if (!IsStarted() || !MusicController::ins->isSongRunning) return;
  const float sideways = speedChangeLane * engine->clock.delta;
  glm::vec3 place = Object().WorldPosition();
  place.x += std::clamp(LaneX() - place.x, -sideways, sideways);
  place.y -= fallSpeed * engine->clock.delta;
  Object().SetWorldPosition(place);
  if (place.y < OUT_OF_SIGHT) End();
}

float LuckyStarItem::LaneX() const { return NoteTimeline::ins->boards.front()->LaneX(currentLane); }

void LuckyStarItem::OnBeatTick(int) {
  if (!IsStarted() || ++beatCount < numBpmChangeLane) return;
  beatCount = 0;
  ChangeLane();
}

void LuckyStarItem::ChangeLane() {
  const bool goesRight = currentLane == 0 || (currentLane < LAST_LANE && engine->random.Range(0, 2) == 0);
  currentLane += goesRight ? 1 : -1;
}

void LuckyStarItem::AnimateActivation() {
  constexpr float SECONDS = 0.5f;
  Sequence(Object())
      .Append(TweenWorldPosition(Object(), PlaceByHealthBar(), SECONDS))
      .Join(TweenScale(Object(), SMALL, SECONDS))
      .OnEnd(this, &LuckyStarItem::StartPulse);
}

// --- the starfish that waits to be woken -----------------------------------------------------------------------------

void LuckyStarBoostItem::Init(const LuckyItemInfo& info) {
  constexpr float BLINK_SECONDS = 1, HAND_SECONDS = 0.3f, HAND_HIGH = -0.5f, HAND_LOW = -0.8f;
  constexpr int HAND_TIMES = 10;
  LuckyItem::Init(info);
  Object().SetWorldPosition(PlaceByHealthBar());
  isByHealthBar = true;
  Object().scale = glm::vec3(SMALL);
  Object().Need<OnTapSprite>().SetEnabled(true);
  iconHand->Show();
  Sequence(Object())
      .Append(TweenAlpha(*iconOff, 0.5f, BLINK_SECONDS))
      .Append(TweenAlpha(*iconOff, 1, BLINK_SECONDS))
      .SetRepeat(Tween::FOREVER);
  Sequence(Object())
      .Append(TweenY(*iconHand, HAND_HIGH, HAND_SECONDS))
      .Append(TweenY(*iconHand, HAND_LOW, HAND_SECONDS))
      .SetRepeat(HAND_TIMES)
      .OnEnd(iconHand.get(), &SceneObject::Hide);
}

void LuckyStarBoostItem::AnimateActivation() {
  KillTweens(Object());
  iconHand->Hide();
  Object().Need<OnTapSprite>().SetEnabled(false);
  StartPulse();
}

// --- data ------------------------------------------------------------------------------------------------------------

void LuckyStarItem::Describe(Type<LuckyStarItem>& type) {
  type.Base<LuckyItem>()
      .Field("speedRate", &LuckyStarItem::speedRate)
      .Field("numBpmChangeLane", &LuckyStarItem::numBpmChangeLane)
      .Field("speedChangeLane", &LuckyStarItem::speedChangeLane)
      .Field("defaultPosY", &LuckyStarItem::defaultPosY);
}
void LuckyStarBoostItem::Describe(Type<LuckyStarBoostItem>& type) {
  type.Base<LuckyItem>().Field("iconHand", &LuckyStarBoostItem::iconHand);
}
REGISTER_TYPE(LuckyStarItem);
REGISTER_TYPE(LuckyStarBoostItem);
