// The camera, and what the chart tells the stage.
#include <cmath>

#include "audio/MusicController.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/motion/Tween.h"
#include "gameplay/GameController.h"
#include "songs/DataEventHandler.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/TextAnimation.h"
#include "state/LevelController.h"

constexpr float FLIGHT_SECONDS = 0.5f;  // of the camera, from one place to another
constexpr float CAMERA_DEPTH = -10;

// Infinity and the like are no numbers here.
static std::optional<float> Number(const std::string& text) {
  const std::optional<double> number = ReadNumber(text);
  if (!number || !(std::abs(*number) < 1e6)) return std::nullopt;
  return static_cast<float>(*number);
}

// --- on the beat -----------------------------------------------------------------------------------------------------

void GameController::AddTick(MapData& map) {
  for (const Ref<Character>& character : map.AllCharacters()) character->FollowBeat(musicController->onBPMTick);
  AddOnce(musicController->listTick, map.Object());
  for (const Ref<SceneObject>& object : map.listTick)
    if (object) AddOnce(musicController->listTick, *object);
}

void GameController::RemoveTick(MapData& map) {
  for (const Ref<Character>& character : map.AllCharacters())
    musicController->onBPMTick.Remove(character.get(), &Character::Idle);
  std::erase(musicController->listTick, &map.Object());
  for (const Ref<SceneObject>& object : map.listTick) std::erase(musicController->listTick, object);
}

// --- whom the camera looks at ----------------------------------------------------------------------------------------

// The stage moves, not the camera, so that the notes stay where they are.
void GameController::FocusCharacter(Character* character) {
  if (isFocusingObject || !background) return;
  focusTimer = 0;
  focusedCharacter = character;
  KillTweens(*background);
  if (!character || isFocusLocked) {
    TweenX(*background, 0, FLIGHT_SECONDS);
    return;
  }
  const glm::vec3 looksAt = FocusPoint(*character);
  const glm::vec3 stage = background->WorldPosition();
  TweenWorldPosition(*background, {stage.x - looksAt.x, looksAt.y == 0 ? 0 : stage.y - looksAt.y, 0}, FLIGHT_SECONDS);
}

// The inner side of a singer, so that the other one stays in the picture.
glm::vec3 GameController::FocusPoint(const Character& character) const {
  if (character.focusCameraTranform) return character.focusCameraTranform->WorldPosition();
  const Ref<Character>& other = mapData->myPlayer == &character ? mapData->opPlayer : mapData->myPlayer;
  const bool isMain = mapData->myPlayer == &character || mapData->opPlayer == &character;
  const bool isOnRight = isMain && other && character.GetCenterPosition().x > other->GetCenterPosition().x;
  const float way = character.offsetShowCam * background->scale.x;  // on a tall phone all of the stage is larger
  return {character.GetCenterPosition().x + (isOnRight ? -way : way), 0, 0};
}

void GameController::LockFocusCharacter() {
  isFocusLocked = true;
  FocusCharacter(nullptr);
}

void GameController::FocusObject(SceneObject& object) {
  focusObject = object;
  isFocusingObject = true;
  isFocusObjectActive = false;
  focusObjectTimer = 0;
  KillTweens(*background);
  KillTweens(mainCamera->Object());
  FlyCamera(object.WorldPosition()).OnEnd(this, [this] { isFocusObjectActive = true; });
}

Tween GameController::FlyCamera(glm::vec3 to) {
  return TweenPosition(mainCamera->Object(), {to.x, to.y, CAMERA_DEPTH}, FLIGHT_SECONDS);
}

// Once a frame.
void GameController::FollowFocusObject() {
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

// --- zooms and shakes ------------------------------------------------------------------------------------------------

void GameController::SetMapZoom(float zoom, float duration) {
  const float factor = zoom + 1;
  if (factor == 0) return Log::Error("a stage can't be zoomed by {}", zoom);
  currentMapZoom = factor;
  TweenScale(mapData->Object(), factor > 0 ? factor * baseMapScale : -baseMapScale / factor, duration);
}

void GameController::SetCameraZoom(float zoom, float duration) {
  if (zoom <= -1) return Log::Error("a camera can't be zoomed by {}", zoom);
  TweenFloat(*mainCamera, &Camera::size, baseCameraSize / (zoom + 1), duration);
}

// Both stay until the next zoom.
void GameController::ZoomOnBeat(float stageZoom, float cameraZoom) {
  const float beat = musicController->timePerBeat;
  if (beat <= 0) return;
  SetMapZoom(stageZoom - cameraZoom / (cameraZoom + 1), beat);
  SetCameraZoom(cameraZoom, beat);
}

namespace {

// What a text says about a shake: "seconds,strength".
struct ShakeText {
  explicit ShakeText(const std::string& text) {
    const std::vector<std::string> parts = StringUtils::Split(text, ',');
    if (parts.size() < 2) return;
    seconds = std::min(Read(parts[0]), LONGEST);
    strength = Read(parts[1]);
  }

  void Shake(SceneObject& object, Shaken what) const {
    if (seconds <= 0 || strength == 0) return;
    const glm::vec3 reach = what == Shaken::ROTATION ? glm::vec3(0, 0, 90) : glm::vec3(1, 1, 0);
    ::Shake(object, what, seconds, strength * reach);
  }

 private:
  static constexpr float LONGEST = 60;

  static float Read(const std::string& text) {
    const std::optional<float> number = Number(text);
    if (!number && !text.empty()) Log::Error("a shake of \"{}\": that is no number", text);
    return number.value_or(0);
  }

  float seconds = 0, strength = 0;
};

}  // namespace

void GameController::ShakeScreen(const std::string& stage, const std::string& camera, Shaken what) {
  ShakeText(stage).Shake(mapData->Object(), what);
  ShakeText(camera).Shake(mainCamera->Object(), what);
}

// The lines and the stage keep their places on the screen when the camera sees more or less.
void GameController::RescaleLinePositions(float oldSize, float newSize) {
  const float ratio = newSize / oldSize;
  for (const Ref<Board>& board : boards) board->Rescale(ratio);
  if (tTapArea) tTapArea->position = {0, linePositionY * ratio, 0};
  if (tTapArea2) tTapArea2->position = {0, topLinePositionY * ratio, 0};
  if (background) background->scale *= ratio;
}

// --- the chart's commands --------------------------------------------------------------------------------------------

static float NumberIn(const std::string& text, float whenEmpty) {
  if (text.empty()) return whenEmpty;
  if (const std::optional<float> number = Number(text)) return *number;
  throw std::runtime_error("the chart says \"" + text + "\" where a number is expected");
}

// A name as people write it: with spaces around it, and in any case.
static std::string Plain(const std::string& name) {
  const size_t first = name.find_first_not_of(" \t\r\n"), last = name.find_last_not_of(" \t\r\n");
  return first == name.npos ? "" : StringUtils::FoldCase(name.substr(first, last - first + 1));
}

void GameController::HandleEvent(Zarbo::NoteEventItem& item) {
  item.onTrigger.Raise();
  Guard(*this, [&] { Obey(item.triggerType, item.mappingEventData1, item.mappingEventData2); });
}

void GameController::Obey(TriggerType command, const std::string& one, const std::string& two) {
  switch (command) {
    case TriggerType::None:
      return;
    case TriggerType::Add_Camera_Zoom:
      return ZoomOnBeat(NumberIn(one, 0.015f), NumberIn(two, 0.03f));
    case TriggerType::Play_Animation:
      return PlayAnimationOf(two, one);
    case TriggerType::Change_Character:
      return ChangeCharacter(one, two);
    case TriggerType::Lyric:
      return ShowLyric(one, two);
    case TriggerType::Screen_Shake:
      if (DataEventHandler::ins->isShakePostion) ShakeScreen(one, two, Shaken::POSITION);
      if (DataEventHandler::ins->isShakeRotation) ShakeScreen(one, two, Shaken::ROTATION);
      if (DataEventHandler::ins->isShakeScale) ShakeScreen(one, two, Shaken::SCALE);
      return;
    case TriggerType::Change_Scroll_Speed:
      return ChangeScrollSpeed(NumberIn(one, 0), Number(two).value_or(0));
  }
}

void GameController::ChangeScrollSpeed(float factor, float seconds) {
  if (factor <= 0) return Log::Error("notes can't move {} times as fast", factor);
  const float newSpeed = factor * timeline.boxSpeed;
  if (seconds <= 0) return timeline.ChangeSpeed(newSpeed);
  TweenFloat(
      *this, [this] { return timeline.boxSpeed; }, [this](float speed) { timeline.ChangeSpeed(speed); }, newSpeed, seconds)
      .SetEase(Ease::LINEAR);
}

namespace {

// The chart means the figures, whichever side the player sings.
enum class Part { PLAYER, OPPONENT, THIRD };

struct Cast {
  Cast(MapData& map, Part part)
      : character(part == Part::THIRD ? map.girlFriendPlayer
                  : IsMine(part)      ? map.myPlayer
                                      : map.opPlayer),
        others(part == Part::THIRD ? map.girlFriendPlayers
               : IsMine(part)      ? map.myPlayers
                                   : map.opPlayers) {}

  static bool IsMine(Part part) { return (part == Part::PLAYER) != LevelController::ins->isSwapCharacter; }

  Ref<Character>& character;
  std::vector<Ref<Character>>& others;
};

}  // namespace

// In the place of this name on the stage, else in the first one that there is.
void GameController::ShowLyric(const std::string& place, const std::string& words) {
  const SceneObject& stage = mapData->Object();
  const SceneObject* named = place.empty() ? nullptr : stage.Child(place);
  auto* text = named ? named->Get<TextAnimation>() : nullptr;
  if (!text) text = stage.GetBelow<TextAnimation>(SceneObject::Search::ALL);
  if (text)
    text->Play(words);
  else
    Log::Warning("Can not find TextAnimation component InGameShowText");
}

void GameController::PlayAnimationOf(const std::string& who, const std::string& animation) {
  Log::Info("Anim to play: {} charcter {}", animation, who);
  const std::string name = Plain(who);
  const float number = Number(name).value_or(0);
  const Part part = name == "bf" || name == "boyfriend" || number == 1    ? Part::PLAYER
                    : name == "gf" || name == "girlfriend" || number == 2 ? Part::THIRD
                                                                          : Part::OPPONENT;
  if (const Ref<Character>& character = Cast(*mapData, part).character)
    character->PlayAnimationByName(animation);
  else
    Log::Warning("Can not find character to play animation");
}

// Another one, who has waited on the stage, takes over a part.
void GameController::ChangeCharacter(const std::string& who, const std::string& newName) {
  const int kind = who == "gf" || who == "girlfriend"  ? 2
                   : who == "dad" || who == "opponent" ? 1
                                                       : static_cast<int>(Number(who).value_or(0));
  Log::Info("Auto Change_Character: {} to {} Char type {}", who, newName, kind);
  if (kind < 0 || kind > 2) return;
  const Cast cast(*mapData, static_cast<Part>(kind));
  const Ref<Character> before = cast.character;
  if (!before || before->Object().name == newName) return;

  AddOnce(cast.others, *before);
  const auto found = std::ranges::find_if(cast.others, [&](const Ref<Character>& character) {
    return character && Plain(character->Object().name) == Plain(newName);
  });
  if (found == cast.others.end()) return Log::Info("Can not find character name {}", Plain(newName));

  SceneObject& newcomer = (*found)->Object();
  newcomer.Show();
  (*found)->SetAlpha(before->GetAlpha());
  before->SetAlpha(0);
  before->Object().Hide();
  if (kind == 0) mapData->ChangeMyPlayerInMap(newcomer);
  if (kind == 1) mapData->ChangeOpPlayerInMap(newcomer);
  if (kind == 2) mapData->ChangeGirlfriendInMap(newcomer);
}
