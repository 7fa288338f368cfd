#include "stage/Character.h"

#include <algorithm>
#include <utility>

#include "core/DelayedCall.h"
#include "core/GameUtils.h"
#include "engine/motion/Tween.h"
#include "tuning/GameConstants.h"

REGISTER_TYPE(Character);

void Character::Describe(Type<Character>& type) {
  type.Field("animator", &Character::animator)
      .Field("idleClip", &Character::idleClip)
      .Field("singLongClip", &Character::singLongClip)
      .Field("idleSpeedScale", &Character::idleSpeedScale)
      .Field("icon", &Character::icon)
      .Field("iconDie", &Character::iconDie)
      .Field("portraitLost", &Character::portraitLost)
      .Field("offsetShowCam", &Character::offsetShowCam)
      .Field("footTranform", &Character::footTranform)
      .Field("focusCameraTranform", &Character::focusCameraTranform)
      .Field("crown", &Character::crown)
      .Field("isBoyfriendTemplate", &Character::isBoyfriendTemplate)
      .Field("characterSelectionScale", &Character::characterSelectionScale)
      .Field("focusScale", &Character::focusScale)
      .Field("color", &Character::color)
      .Field("colorChangeWhenMiss", &Character::colorChangeWhenMiss)
      .Field("isSwapCharacter", &Character::isSwapCharacter)
      .Field("tag", &Character::tag)
      .Field("tags", &Character::tags)
      .Field("isCustomHealthBarColor", &Character::isCustomHealthBarColor)
      .Field("healthBarColor", &Character::healthBarColor)
      .Action("PlayAnimation", &Character::PlayAnimation)
      .Action("PlayAnimationByName", &Character::PlayAnimationByName)
      .Action("SetColor", &Character::SetColor);
}

void Character::OnWake() {
  if (crown) height = (glm::inverse(Object().ToWorld()) * glm::vec4(crown->WorldPosition(), 1)).y;
  for (SpriteRenderer* picture : Object().AllBelow<SpriteRenderer>(SceneObject::Search::ALL))
    parts.push_back({picture, picture->color});
  if (parts.empty()) return;
  const SceneObject* sprite = Object().Child("sprite");
  spriteRenderer = Object().GetBelow<SpriteRenderer>();  // the first visible picture, usually the body
  if (!spriteRenderer && sprite) spriteRenderer = sprite->Get<SpriteRenderer>();
  if (!spriteRenderer) spriteRenderer = parts.front().picture;
  sortingOrder = spriteRenderer->order;
  for (const SpriteRenderer* picture : Object().AllBelow<SpriteRenderer>())
    sortingOrder = std::max(sortingOrder, picture->order);
  SetTint(NormalTint());
  if (GameConstants::SHOW_CHARACTERS <= 0)
    for (SpriteRenderer* picture : Object().AllBelow<SpriteRenderer>(SceneObject::Search::ALL)) picture->SetEnabled(false);
}

// --- poses -----------------------------------------------------------------------------------------------------------

void Character::Sing(int lane) {
  if (isPlayingAnimation) return;
  FirePoseOfAnySet("Sing", lane);
  EndMissTint(0);
}

void Character::SingLongStart(int lane) {
  if (isPlayingAnimation) return;
  ResetLongSingTriggers();
  FirePoseOfAnySet("SingLongStart", lane);
  EndMissTint(0);
}

void Character::SingLongEnd(int lane) {
  if (isPlayingAnimation) return;
  ResetLongSingTriggers();
  FirePoseOfAnySet("SingLongEnd", lane);
}

void Character::MissNote(int lane) {
  if (isPlayingAnimation) return;
  FirePose("MissNote", lane);
  KillTweens(*this);
  SetTint(colorChangeWhenMiss.WithAlpha(NormalTint().a));
}

void Character::Wobble() { Punch(Object(), ShakenProperty::ROTATION, 0.5f, {0, 0, 9}, 5); }

void Character::Idle(int bpm) {
  if (isPlayingAnimation || !spriteRenderer) return;
  if (GameUtils::HasAnimatorParameter("Idle", animator)) animator->SetTrigger("Idle");
  UpdateAnimationSpeeds(static_cast<float>(bpm));
  EndMissTint(0.25f);
}

void Character::FollowBeat(Event<int>& beat) {
  beat.Remove(this, &Character::Idle);
  beat.Add(this, &Character::Idle);
}

static int Mirrored(int lane) { return lane == 0 || lane == 3 || lane == 4 || lane == 7 ? lane ^ 3 : lane; }

// Plays a pose. Returns false if the character's animation doesn't have it.
bool Character::FirePose(const char* pose, int lane) {
  const std::string trigger = pose + std::to_string(isSwapCharacter ? Mirrored(lane) : lane);
  if (!GameUtils::HasAnimatorParameter(trigger, animator)) return false;
  animator->SetTrigger(trigger);
  return true;
}

// Plays a pose. If the second set of poses (lanes 4 to 7) lacks it, plays the pose of the first set.
void Character::FirePoseOfAnySet(const char* pose, int lane) {
  if (!FirePose(pose, lane) && lane >= LANES / 2) FirePose(pose, lane & 3);
}

// Clears pending triggers, which would start a pose for a note that is already over.
void Character::ResetLongSingTriggers() {
  for (int lane = 0; animator && lane < LANES; ++lane) {
    animator->ResetTrigger("SingLongStart" + std::to_string(lane));
    animator->ResetTrigger("SingLongEnd" + std::to_string(lane));
  }
}

void Character::UpdateAnimationSpeeds(float bpm) {
  if (bpm == lastBpm || !animator) return;
  lastBpm = bpm;
  const float beatsPerSecond = bpm / 60;
  animator->Set("IdleSpeed", LengthOf(idleClip) * idleSpeedScale * beatsPerSecond);
  for (size_t lane = 0; lane < singLongClip.size(); ++lane)
    animator->Set("SingLongSpeed" + std::to_string(lane), LengthOf(singLongClip[lane]) * beatsPerSecond);
}

// --- animation clips -------------------------------------------------------------------------------------------------

float Character::LengthOf(const std::string& clip) const {
  const auto& machine = *animator->controller;
  const int state = machine.FindState(clip);
  return state < 0 ? 1 : machine.states[static_cast<size_t>(state)].length;
}

void Character::PlayAnimation(const std::string& clip) {
  if (!IsActive()) return;
  isPlayingAnimation = true;
  animator->Play(clip);
  Run(DelayedCall::Create(LengthOf(clip), [this] { isPlayingAnimation = false; }));
}

void Character::PlayAnimationByName(const std::string& name) {
  std::vector<std::string> same, similar;
  for (const auto& state : animator->controller->states) {
    if (state.name == name) same.push_back(state.name);
    if (state.name.find(name) != name.npos) similar.push_back(state.name);
  }
  for (const std::string& clip : same.empty() ? similar : same) PlayAnimation(clip);
}

// --- tint and sorting order ------------------------------------------------------------------------------------------

void Character::SetTint(Color newTint) {
  if (tint == newTint) return;
  tint = newTint;
  for (const Part& part : parts)
    if (part.picture) part.picture->color = part.color * tint;
}

// Removes the tint of a miss. If a fade is running, it goes on, because all fades end at the normal tint.
void Character::EndMissTint(float seconds) {
  if (tint != NormalTint() && !HasTweens(*this)) FadeToNormalTint(seconds);
}

void Character::FadeToNormalTint(float seconds) {
  KillTweens(*this);
  TweenColor(*this, [this] { return tint; }, [this](Color c) { SetTint(c); }, NormalTint(), seconds);
}

void Character::SetColor(Ref<ZarboColor> newColor) {
  color = newColor;
  FadeToNormalTint(color ? color->time : 0);
}

void Character::SetAlpha(float alpha) {
  KillTweens(*this);
  SetTint(tint.WithAlpha(alpha));
}

void Character::SetSortingOrder(int order) {
  const int change = order - std::exchange(sortingOrder, order);
  for (SpriteRenderer* picture : Object().AllBelow<SpriteRenderer>(SceneObject::Search::ALL)) picture->order += change;
}

// --- positions -------------------------------------------------------------------------------------------------------

glm::vec3 Character::GetCenterPosition() const {
  if (!spriteRenderer) return Object().WorldPosition();
  const auto bounds = spriteRenderer->WorldBounds();
  return {(bounds.least + bounds.most) / 2.0f, spriteRenderer->Object().WorldPosition().z};
}

glm::vec3 Character::GetBottomPosition() const {
  const glm::vec3 center = GetCenterPosition();
  return {center.x, spriteRenderer ? spriteRenderer->WorldBounds().least.y : center.y, center.z};
}

glm::vec3 Character::GetFootPosition() const { return (footTranform ? *footTranform : Object()).WorldPosition(); }

void Character::SetPosition(glm::vec3 footPosition) {
  Object().SetWorldPosition(Object().WorldPosition() + footPosition - GetFootPosition());
}
