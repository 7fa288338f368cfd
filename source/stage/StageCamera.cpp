#include "stage/StageCamera.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "tuning/GameConstants.h"

constexpr float FLIGHT_SECONDS = 0.5f;  // time that the view takes to turn to a singer or object
constexpr float CAMERA_DEPTH = -10;

static const MusicController& Music() { return *MusicController::ins; }
static MapData& Stage() { return *MapData::ins; }

// --- the window ------------------------------------------------------------------------------------------------------

static float FittingCameraSize() {
  constexpr float HALF_A_STAGE = 3.2f;
  return HALF_A_STAGE / std::min(engine->screen.Aspect(), GameConstants::MAX_CAMERA_ASPECT);
}

// Makes the stage smaller on screens with a notch, where the score and the health bar are lower and would cover the singers'
// heads.
float StageCamera::FittingStageSize(float cameraSize) const {
  const float notch = engine->screen.notches.w / static_cast<float>(engine->screen.Height());
  return std::min(cameraSize * (1 - 2 * notch), sceneCameraSize);
}

void StageCamera::Fit(MapData& map) {
  baseMapScale = map.Object().scale.x;
  baseStageSize = baseCameraSize = sceneCameraSize = mainCamera->size;
  FollowWindow();
  focusSwitchInterval = 60 * static_cast<float>(GameConstants::FOCUS_CHANGE_BEATS) / static_cast<float>(Music().bpm);
  Log::Info(" time change focus num {} + bpm {} ", GameConstants::FOCUS_CHANGE_BEATS, Music().bpm);
}

// Fits camera and stage to the shape of the window. A wide window shows more of the stage at the sides, a tall one more
// above and below.
bool StageCamera::FollowWindow() {
  const float newSize = FittingCameraSize();
  const float newStageSize = FittingStageSize(newSize);
  if (newSize == baseCameraSize && newStageSize == baseStageSize) return false;
  if (background) background->scale *= newStageSize / baseStageSize;
  mainCamera->size *= newSize / baseCameraSize;
  baseCameraSize = newSize;
  baseStageSize = newStageSize;
  return true;
}

// --- singers ---------------------------------------------------------------------------------------------------------

void StageCamera::FocusCharacter(Character* character) {
  if (isStill || isFocusingObject) return;
  focusTimer = 0;
  focusedCharacter = character;
  KillTweens(*background);
  if (!character || isFocusLocked) {
    TweenX(*background, 0, FLIGHT_SECONDS);
    return;
  }
  const glm::vec3 looksAt = FocusPoint(*character);
  const glm::vec3 stage = background->WorldPosition();
  const bool turnsInHeight = followsFeet || looksAt.y != 0;
  TweenWorldPosition(*background, {stage.x - looksAt.x, turnsInHeight ? stage.y - looksAt.y : 0, 0}, FLIGHT_SECONDS);
}

// Returns the point that the view shows for a singer. The point is a little closer to the other singer, who should stay in
// view, or to the middle of the stage if there is no other singer.
glm::vec3 StageCamera::FocusPoint(const Character& character) const {
  if (character.focusCameraTranform) return character.focusCameraTranform->WorldPosition();
  const Ref<Character>& other = Stage().myPlayer == &character ? Stage().opPlayer : Stage().myPlayer;
  const bool isMain = Stage().myPlayer == &character || Stage().opPlayer == &character;
  const float way = character.offsetShowCam * background->scale.x;  // offsetShowCam assumes that the stage's scale is 1
  const float x = character.GetCenterPosition().x;
  const float y = followsFeet ? character.GetFootPosition().y : 0;
  if (isMain && !other) return {x + std::clamp(background->WorldPosition().x - x, -way, way), y, 0};
  const bool isOnRight = isMain && x > other->GetCenterPosition().x;
  return {x + (isOnRight ? -way : way), y, 0};
}

void StageCamera::LockFocusCharacter() {
  isFocusLocked = true;
  FocusCharacter(nullptr);
}

void StageCamera::TurnWhenIdle() {
  focusTimer += engine->clock.delta;
  if (focusTimer > focusSwitchInterval)
    FocusCharacter((focusedCharacter == Stage().myPlayer ? Stage().opPlayer : Stage().myPlayer).get());
}

void StageCamera::FollowNote(const SungNote& note, const std::optional<SungNote>& next, float distanceToNext, bool isFirst) {
  const PlayMode& mode = PlayMode::Of(LevelController::ins->gameMode);
  const bool mayTurn = static_cast<float>(engine->clock.scene) - lastFocusSwitchTime > mode.leastFocusTime;
  const bool isLongBeforeNext = next && next->isOpponent != note.isOpponent && distanceToNext > mode.leastFocusDistance;
  if (isFirst || (mayTurn && isLongBeforeNext))
    TurnTo(next ? *next : note);
  else if (mayTurn && focusOnOpponent != note.isOpponent)
    TurnTo(note);
}

void StageCamera::TurnTo(const SungNote& note) {
  focusOnOpponent = note.isOpponent;
  lastFocusSwitchTime = static_cast<float>(engine->clock.scene);
  const auto singers = note.isOpponent ? Stage().GetOpPlayer(note.noteTag) : Stage().GetMyPlayer(note.noteTag);
  FocusCharacter(singers.empty() ? nullptr : singers.front().get());
}

// --- objects ---------------------------------------------------------------------------------------------------------

void StageCamera::FocusObject(SceneObject& object) {
  focusObject = object;
  isFocusingObject = true;
  isFocusObjectActive = false;
  focusObjectTimer = 0;
  if (background) KillTweens(*background);
  KillTweens(mainCamera->Object());
  FlyCamera(object.WorldPosition()).OnEnd(this, [this] { isFocusObjectActive = true; });
}

Tween StageCamera::FlyCamera(glm::vec3 to) {
  return TweenPosition(mainCamera->Object(), {to.x, to.y, CAMERA_DEPTH}, FLIGHT_SECONDS);
}

void StageCamera::FollowFocusObject() {
  if (!isFocusingObject || !isFocusObjectActive) return;
  const bool isOver = focusObjectDuration != -1 && focusObjectTimer >= focusObjectDuration;
  if (focusObject && !isOver) {
    focusObjectTimer += engine->clock.delta;
    const glm::vec3 place = focusObject->WorldPosition();
    mainCamera->Object().SetWorldPosition({place.x, place.y, CAMERA_DEPTH});
    return;
  }
  isFocusingObject = isFocusObjectActive = false;
  focusObject = nullptr;
  focusObjectDuration = -1;
  FlyCamera(glm::vec3(0));
}

// --- zooms -----------------------------------------------------------------------------------------------------------

// Zooms are tweens of components, and shakes are tweens of scene objects. So KillTweens stops the last zoom, but no shake.

void StageCamera::SetMapZoom(float zoom, float duration) {
  const float factor = zoom + 1;
  if (factor == 0) return Log::Error("the stage can't be zoomed by {}", zoom);
  KillTweens(Stage());
  SceneObject& stage = Stage().Object();
  TweenFloat(
      Stage(), [&stage] { return stage.scale.x; }, [&stage](float scale) { stage.scale = glm::vec3(scale); },
      factor > 0 ? factor * baseMapScale : -baseMapScale / factor, duration);
}

void StageCamera::SetCameraZoom(float zoom, float duration) {
  if (zoom <= -1) return Log::Error("the camera can't be zoomed by {}", zoom);
  KillTweens(*this);
  TweenFloat(
      *this, [this] { return mainCamera->size / baseCameraSize; },
      [this](float part) { mainCamera->size = part * baseCameraSize; }, 1 / (zoom + 1), duration);
}

void StageCamera::ZoomOnBeat(float stageZoom, float cameraZoom) {
  const float beat = Music().timePerBeat;
  if (beat <= 0) return;
  if (cameraZoom > -1) SetMapZoom(stageZoom - cameraZoom / (cameraZoom + 1), beat);
  SetCameraZoom(cameraZoom, beat);
}

void StageCamera::ZoomAtStart() {
  if (!introZoomDone && Music().bpm > 0) Run(IntroZoomRoutine());
}

Routine StageCamera::IntroZoomRoutine() {
  introZoomDone = true;
  isFocusLocked = true;
  SetMapZoom(0.4f, 0);
  co_await EndOfFrame();
  const float seconds = 2.5f * 60 / static_cast<float>(Music().bpm);
  SetMapZoom(0, seconds);
  co_await Seconds(seconds);
  isFocusLocked = false;
}

// --- shakes ----------------------------------------------------------------------------------------------------------

namespace {

// A shake, read from a text with the format "seconds,strength".
struct ShakeText {
  explicit ShakeText(const std::string& text) {
    const std::vector<std::string> parts = StringUtils::Split(text, ',');
    if (parts.size() < 2) return;
    seconds = std::min(Read(parts[0]), LONGEST);
    strength = Read(parts[1]);
  }

  void Shake(SceneObject& object, ShakenProperty what) const {
    if (seconds <= 0 || strength == 0) return;
    const glm::vec3 reach = what == ShakenProperty::ROTATION ? glm::vec3(0, 0, 90) : glm::vec3(1, 1, 0);
    ::Shake(object, what, seconds, strength * reach);
  }

 private:
  static constexpr float LONGEST = 60;

  static float Read(const std::string& text) {
    const std::optional<float> number = StringUtils::ParseFloat(text);
    if (!number && !text.empty()) Log::Error("a shake has \"{}\" instead of a number, which counts as 0", text);
    return number.value_or(0);
  }

  float seconds = 0, strength = 0;
};

}  // namespace

void StageCamera::ShakeScreen(const std::string& stage, const std::string& camera, ShakenProperty what) {
  ShakeText(stage).Shake(Stage().Object(), what);
  ShakeText(camera).Shake(mainCamera->Object(), what);
}

void StageCamera::Describe(Type<StageCamera>& type) {
  type.Field("mainCamera", &StageCamera::mainCamera)
      .Field("background", &StageCamera::background)
      .Field("isStill", &StageCamera::isStill)
      .Field("followsFeet", &StageCamera::followsFeet)
      .Action("SetTimeCameraFocusObject", &StageCamera::SetTimeCameraFocusObject);
}
REGISTER_TYPE(StageCamera);
