#include "gameplay/stagecraft/AnimationTool.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "core/StringUtils.h"
#include "engine/base/Numbers.h"
#include "gameplay/HitLines.h"
#include "gameplay/Tally.h"
#include "gameplay/stagecraft/PlayerHealth2.h"
#include "gameplay/stagecraft/TextGameController.h"
#include "hud/HealthBar.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "state/GameActivityCenter.h"
#include "state/LevelController.h"

static StageCamera* View() { return StageCamera::ins.get(); }
static MapData* Stage() { return MapData::ins.get(); }

// --- health and score ------------------------------------------------------------------------------------------------

void AnimationTool::ChangeMainPlayerHealth(float amount) {
  if (HealthBar::ins) HealthBar::ins->DecreaseHP(-amount);
}

void AnimationTool::ChangeBfHealth(float amount) {
  ChangeMainPlayerHealth(LevelController::ins->isSwapCharacter ? -amount : amount);
}

void AnimationTool::AddGameScore(int score) {
  if (Tally::ins) Tally::ins->SetScore(score);
}

void Value<Factor>::Read(const Json& json, Factor& value, Reader& reader) {
  const auto times = ParseNumber(json.IsText() ? json.AsText().substr(1) : json.AsText());
  if (!times) return reader.ReportExpected("a factor like 1.5 or \"x2\"", json);
  value.times = static_cast<float>(*times);
}

void AnimationTool::AddGameScore(Factor factor) {
  if (!Tally::ins) return;
  constexpr float MOST = 2147483520;  // the largest float that fits into an int
  AddGameScore(static_cast<int>(std::clamp(static_cast<float>(Tally::ins->score) * factor.times, -MOST, MOST)));
}

void AnimationTool::ChangePlayerHealth2(int change) {
  if (PlayerHealth2::ins) PlayerHealth2::ins->Change(change);
}

void AnimationTool::SetPlayerHealth2(int value) {
  if (PlayerHealth2::ins) PlayerHealth2::ins->SetHP(value);
}

void AnimationTool::ShowTextGameController(int timeLimit) {
  if (TextGameController::ins) TextGameController::ins->Play(timeLimit);
}

// --- singers ---------------------------------------------------------------------------------------------------------

static Character* GetMainPlayer() {
  if (!Stage()) return nullptr;
  return (LevelController::ins->isSwapCharacter ? Stage()->opPlayer : Stage()->myPlayer).get();
}

static Character* GetOpponentPlayer() {
  if (!Stage()) return nullptr;
  return (LevelController::ins->isSwapCharacter ? Stage()->myPlayer : Stage()->opPlayer).get();
}

static Character* GetGirlfriend() { return Stage() ? Stage()->girlFriendPlayer.get() : nullptr; }

static void ChangeController(Character* character, const Ref<AnimationMachine>& controller) {
  if (character) character->ChangeAnimator(controller);
}

void AnimationTool::ChangeMyPlayer(Ref<AnimationMachine> controller) {
  Log::Info("Change my player");
  ChangeController(GetMainPlayer(), controller);
}

void AnimationTool::ChangeOpponentPlayer(Ref<AnimationMachine> controller) {
  Log::Info("ChangeOpponentPlayer");
  ChangeController(GetOpponentPlayer(), controller);
}

void AnimationTool::ChangeGirlfriendPlayer(Ref<AnimationMachine> controller) {
  Log::Info("ChangeGirlfriendPlayer");
  ChangeController(GetGirlfriend(), controller);
}

static SceneObject* OnStage(const StagePath& object) { return Stage() ? Stage()->Object().Child(object.path) : nullptr; }

void AnimationTool::ChangeMyPlayerInMap(Ref<SceneObject> character) {
  if (MapData* stage = Stage()) stage->ChangeMyPlayerInMap(character);
}
void AnimationTool::ChangeMyPlayerInMap(StagePath character) { ChangeMyPlayerInMap(Ref(OnStage(character))); }

void AnimationTool::ChangeOpPlayerInMap(Ref<SceneObject> character) {
  if (MapData* stage = Stage()) stage->ChangeOpPlayerInMap(character);
}
void AnimationTool::ChangeOpPlayerInMap(StagePath character) { ChangeOpPlayerInMap(Ref(OnStage(character))); }

void AnimationTool::ChangeGirlFriendInMap(Ref<SceneObject> character) {
  if (MapData* stage = Stage()) stage->ChangeGirlfriendInMap(character);
}

// --- the camera ------------------------------------------------------------------------------------------------------

void AnimationTool::FocusCharacter(int role) {
  if (View()) View()->FocusCharacter(role == 0 ? GetGirlfriend() : role == 1 ? GetMainPlayer() : GetOpponentPlayer());
}

void AnimationTool::LockFocusCharacter() {
  if (View()) View()->LockFocusCharacter();
}

void AnimationTool::UnlockFocusCharacter() {
  if (View()) View()->UnlockFocusCharacter();
}

void AnimationTool::FocusSceneObject(Ref<SceneObject> object) {
  if (View() && object) View()->FocusObject(*object);
}

void AnimationTool::UnFocusSceneObjectIn(float seconds) {
  if (View()) View()->SetTimeCameraFocusObject(seconds);
}

static std::vector<std::string> TwoParts(const std::string& text, char separator) {
  std::vector<std::string> parts = StringUtils::Split(text, separator);
  if (parts.size() < 2) throw std::runtime_error(fmt::format("\"{}\" must contain a \"{}\"", text, separator));
  return parts;
}

namespace {

struct Zoom {
  explicit Zoom(const std::string& text) {
    const std::vector<std::string> parts = TwoParts(text, ':');
    amount = Read(parts[0]);
    seconds = Read(parts[1]);
  }
  static float Read(const std::string& text) {
    if (const auto number = ParseNumber(text)) return static_cast<float>(*number);
    throw std::runtime_error("\"" + text + "\" isn't a number");
  }

  float amount, seconds;
};

}  // namespace

void AnimationTool::SetMapZoom(std::string zoomAndSeconds) {
  const Zoom zoom(zoomAndSeconds);
  if (View()) View()->SetMapZoom(zoom.amount, zoom.seconds);
}

void AnimationTool::SetCameraZoom(std::string zoomAndSeconds) {
  const Zoom zoom(zoomAndSeconds);
  if (View()) View()->SetCameraZoom(zoom.amount, zoom.seconds);
}

static void ShakeScreen(const std::string& shakes, ShakenProperty what) {
  const std::vector<std::string> parts = TwoParts(shakes, ':');
  if (!View()) return;
  TwoParts(parts[0], ',');
  View()->ShakeScreen(parts[0], "", what);
  TwoParts(parts[1], ',');
  View()->ShakeScreen("", parts[1], what);
}

void AnimationTool::ScreenShakePosition(std::string shakes) { ShakeScreen(shakes, ShakenProperty::POSITION); }
void AnimationTool::ScreenShakeRotation(std::string shakes) { ShakeScreen(shakes, ShakenProperty::ROTATION); }
void AnimationTool::ScreenShakeScale(std::string shakes) { ShakeScreen(shakes, ShakenProperty::SCALE); }

// --- other functions -------------------------------------------------------------------------------------------------

void AnimationTool::ChangeTapArea(Ref<SceneObject> newTapArea) {
  if (HitLines::ins && newTapArea) HitLines::ins->ChangeTapArea(*newTapArea);
}

void AnimationTool::PlaySound(Ref<AudioClip> clip) { AudioManager2::Instance()->PlaySFX(clip); }

void AnimationTool::PlayBGMusic(Ref<AudioClip> clip) {
  if (clip)
    AudioManager2::Instance()->PlayBGMusic(clip);
  else
    AudioManager2::Instance()->StopBGM();
}

void AnimationTool::MappingNote(Ref<NoteMappingData> data) {
  if (data && Stage() && Stage()->noteMappingData) Stage()->noteMappingData->Merge(*data);
}

void AnimationTool::FireActionEvent(Ref<ActionEvent> event) {
  if (event) GameActivityCenter::Instance()->PushActivity(std::make_shared<ActionEventActivity>(event));
}

void AnimationTool::ChangeListSongWeekStoryMode(std::string weekAndSongs) {
  LevelController* session = LevelController::ins.get();
  if (!session || !session->IsStoryMode()) return;
  session->ChangeListSongWeek(weekAndSongs);
  session->needUpdateListSong = true;
}

void AnimationTool::Describe(Type<AnimationTool>& type) {
  using Tool = AnimationTool;
  type.Action<void, Tool, int>("ChangeMainPlayerHealth", &Tool::ChangeMainPlayerHealth)
      .Action<void, Tool, float>("ChangeMainPlayerHealth", &Tool::ChangeMainPlayerHealth)
      .Action("ChangeBfHealth", &Tool::ChangeBfHealth)
      .Action<void, Tool, int>("AddGameScore", &Tool::AddGameScore)
      .Action<void, Tool, Factor>("AddGameScore", &Tool::AddGameScore)
      .Action("ChangePlayerHealth2", &Tool::ChangePlayerHealth2)
      .Action("SetPlayerHealth2", &Tool::SetPlayerHealth2)
      .Action("ShowTextGameController", &Tool::ShowTextGameController)
      .Action("ChangeMyPlayer", &Tool::ChangeMyPlayer)
      .Action("ChangeOpponentPlayer", &Tool::ChangeOpponentPlayer)
      .Action("ChangeGirlfriendPlayer", &Tool::ChangeGirlfriendPlayer)
      .Action<void, Tool, StagePath>("ChangeMyPlayerInMap", &Tool::ChangeMyPlayerInMap)
      .Action<void, Tool, Ref<SceneObject>>("ChangeMyPlayerInMap", &Tool::ChangeMyPlayerInMap)
      .Action<void, Tool, StagePath>("ChangeOpPlayerInMap", &Tool::ChangeOpPlayerInMap)
      .Action<void, Tool, Ref<SceneObject>>("ChangeOpPlayerInMap", &Tool::ChangeOpPlayerInMap)
      .Action("ChangeGirlFriendInMap", &Tool::ChangeGirlFriendInMap)
      .Action("FocusCharacter", &Tool::FocusCharacter)
      .Action("LockFocusCharacter", &Tool::LockFocusCharacter)
      .Action("UnlockFocusCharacter", &Tool::UnlockFocusCharacter)
      .Action("FocusSceneObject", &Tool::FocusSceneObject)
      .Action("UnFocusSceneObjectIn", &Tool::UnFocusSceneObjectIn)
      .Action("SetMapZoom", &Tool::SetMapZoom)
      .Action("SetCameraZoom", &Tool::SetCameraZoom)
      .Action("ScreenShakePosition", &Tool::ScreenShakePosition)
      .Action("ScreenShakeRotation", &Tool::ScreenShakeRotation)
      .Action("ScreenShakeScale", &Tool::ScreenShakeScale)
      .Action("ChangeTapArea", &Tool::ChangeTapArea)
      .Action("PlaySound", &Tool::PlaySound)
      .Action("PlayBGMusic", &Tool::PlayBGMusic)
      .Action("MappingNote", &Tool::MappingNote)
      .Action("FireActionEvent", &Tool::FireActionEvent)
      .Action("ChangeListSongWeekStoryMode", &Tool::ChangeListSongWeekStoryMode);
}
REGISTER_TYPE(AnimationTool);
