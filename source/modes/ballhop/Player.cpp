#include "modes/ballhop/Player.h"

#include <algorithm>
#include <cmath>
#include <numbers>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/touch/Input.h"
#include "gameplay/GameController.h"
#include "gameplay/NoteTimeline.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/SkipballGameManager.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "tuning/SkipballConfig.h"
#include "ui/MovingLoop.h"
#include "ui/SettingController.h"

static constexpr float MAX_HOP_HEIGHT = 4;
static constexpr float BALL_RADIUS = 0.5f;

static MusicController& Music() { return *MusicController::ins; }
static LevelGenerator& Road() { return *SkipballGameManager::ins->levelGenerator; }

void Player::ChangeSpeed() {
  const LevelController& session = *LevelController::ins;
  const float multiple = session.GetCurrentSong()->GetSpeedMultiple(session.gameDifficultMode);
  const float speed =
      (SkipballConfig::BASE_SPEED + Music().levelData->speedOffset) * multiple * ActiveBoosts::GetSpeedFactor();
  SpeedMoving = speed > 0 ? speed : SkipballConfig::BASE_SPEED;
}

void Player::Reset() {
  offsetX = 0;
  isDragging = isAdrift = false;
}

void Player::Revive() {
  const Platform& last = Road().GetSpecificPlatform(0);
  isDragging = isAdrift = false;
  offsetX = last.Object().position.x;
  if (auto* swing = last.Object().Get<MovingLoop>()) swing->SetEnabled(false);
  Music().SetTimePlayMusic(last.timePlay + NoteTimeline::GetNoteDelay());
}

void Player::StopMoving(bool isSongLost) {
  if (std::exchange(isAdrift, true)) return;
  isLost = isSongLost;
  drift = {SpeedMoving, 0};
}

void Player::OnUpdate() {
  if (!Road().HasPlatforms()) return;
  if (isAdrift) return Drift();
  const float time = Music().GetCurrentTimePlay() - NoteTimeline::GetNoteDelay();
  while (GameController::THIS->isPlaying() && Road().GetSpecificPlatform(1).timePlay <= time) Land();
  PlaceBall(time);
}

float Player::WaterXAt(glm::vec2 finger) const {
  // The distance from the viewer to the ball, in world units. A finger that points to water further away is treated as if it
  // pointed to water at this distance.
  constexpr float FURTHEST = 17;
  return vista->GroundAt(finger, FURTHEST).x - vista->eye->WorldPosition().x;
}

// Lets the ball follow the first finger. When another finger takes over, the ball stays where it is until that finger moves.
void Player::HandleSteering() {
  constexpr float FOLLOWS_IN_A_FRAME = 0.4f;  // in 1/60 second, the ball covers this part of its distance to the finger
  const std::vector<Touch>& touches = engine->input.Touches();
  if (touches.empty() || touches.front().HasEnded()) return void(isDragging = false);
  const Touch& finger = touches.front();
  const float across = WaterXAt(finger.position);
  const float sensitivity = SettingController::PlayerSensitivity;
  if (finger.phase == Touch::Phase::BEGAN || !isDragging) pressPoint = across - offsetX / sensitivity;
  isDragging = true;
  const float target = std::clamp((across - pressPoint) * sensitivity, -MOST_OFFSET, MOST_OFFSET);
  // If the ball is at the edge, restarts the drag, so that the ball moves back as soon as the finger does.
  pressPoint = across - target / sensitivity;
  const float part = 1 - std::pow(1 - FOLLOWS_IN_A_FRAME, engine->clock.delta * 60);
  offsetX += (target - offsetX) * part;
}

void Player::Land() {
  Platform& platform = Road().GetSpecificPlatform(1);
  const float distance = std::abs(offsetX - platform.Object().position.x);
  if (distance <= platformReach + BALL_RADIUS) {
    hitEffect->Object().position = platform.Object().position;
    hitEffect->Play();
    onLanded.Raise(platform, distance);
  } else {
    Road().GetSpecificPlatformBack(1).PlayFailEff();
    onMissed.Raise(platform);
  }
  Road().GetNextPlatform();
}

void Player::PlaceBall(float time) {
  const Platform& from = Road().GetSpecificPlatform(0);
  const Platform& to = Road().GetSpecificPlatform(1);
  const float seconds = to.timePlay - from.timePlay, progress = std::clamp((time - from.timePlay) / seconds, 0.0f, 1.0f);
  const float way = glm::distance(from.Object().position, to.Object().position);
  const float height = std::min(std::sin(progress * std::numbers::pi_v<float>) * way / 2, MAX_HOP_HEIGHT);
  Object().position.z = DistanceAt(std::max(time, from.timePlay));
  jumpingPart->position = {offsetX, height, 0};
  shadow->position = {offsetX, 0, 0};
  ring->position = to.Object().position;
  ChoosePose(progress * seconds, (1 - progress) * seconds);
}

// Chooses the ball's shape and the fish's face for this moment of a hop. The ball is flat at take-off, stretched on the way
// up and down, and round at the top. A hop of more than REST seconds has a break: the ball comes down, floats on the water,
// and rises again shortly before it lands on the next platform.
void Player::ChoosePose(float since, float until) {
  // Lengths of hops, in seconds. Below SHORT_HOP, there is no pose at the top. Up to LONG_HOP, each pose lasts for a fixed
  // part of the hop; in longer hops, only the pose at the top lasts longer. Above REST, the ball rests on the water.
  constexpr float SHORT_HOP = 0.3f, LONG_HOP = 1, REST = 2;
  const float hop = std::min(since + until, LONG_HOP);
  const bool isResting = since + until > REST && since > 0.4f * hop && until > 0.6f * hop;
  if (ride) ride->Set("Rests", isResting);
  if (since == 0 || isResting) return Show({.rider = PROUD});
  if (since < 0.12f * hop) return Show({{1.2f, 0.78f}, PRESSED});
  if (since < 0.4f * hop) return Show({{0.9f, 1.12f}, THRILLED});
  if (until < 0.08f * hop) return Show({.rider = PROUD});
  if (until < 0.4f * hop || hop < SHORT_HOP) return Show({{0.92f, 1.1f}, ALARMED, 0, 180});
  Show({.rider = BLISSFUL, .fishAngle = 180});
}

void Player::Show(const Pose& pose) {
  constexpr float HALF_LIFE = 0.03f;  // seconds until the ball is halfway to its new shape
  const float part = 1 - std::exp2(-engine->clock.delta / HALF_LIFE);
  jumpingPart->scale += (glm::vec3(pose.scale, 1) - jumpingPart->scale) * part;
  rider->sprite = riderSprites.at(pose.rider);
  rider->Object().rotation.z = pose.fishAngle;
  sea->sprite = pose.rider == BLISSFUL ? dropsSprite : seaSprite;
  sea->Object().rotation.z = pose.seaAngle;
}

// Lets the ball fall and come to rest on the water.
void Player::Drift() {
  constexpr float GRAVITY = 9.81f, HALF_LIFE = 0.5f;  // HALF_LIFE: seconds in which the forward speed halves
  const float delta = engine->clock.delta;
  drift.x *= std::exp2(-delta / HALF_LIFE);
  drift.y -= GRAVITY * delta;
  Object().position.z += drift.x * delta;
  jumpingPart->position.y = std::max(jumpingPart->position.y + drift.y * delta, 0.0f);
  Show({.rider = isLost ? ALARMED : PROUD});
}

void Player::Describe(Type<Player>& type) {
  type.Field("vista", &Player::vista)
      .Field("jumpingPart", &Player::jumpingPart)
      .Field("shadow", &Player::shadow)
      .Field("ring", &Player::ring)
      .Field("ride", &Player::ride)
      .Field("rider", &Player::rider)
      .Field("sea", &Player::sea)
      .Field("riderSprites", &Player::riderSprites)
      .Field("seaSprite", &Player::seaSprite)
      .Field("dropsSprite", &Player::dropsSprite)
      .Field("hitEffect", &Player::hitEffect)
      .Field("platformReach", &Player::platformReach);
}
REGISTER_TYPE(Player);
