#include "stage/ChartCommands.h"

#include "core/StringUtils.h"
#include "stage/Character.h"
#include "stage/DataEventHandler.h"
#include "stage/MapData.h"
#include "stage/StageCamera.h"
#include "stage/TextAnimation.h"
#include "state/LevelController.h"

using StringUtils::ParseFloat;

REGISTER_TYPE(ChartCommands);

static StageCamera& View() { return *StageCamera::ins; }
static MapData& Stage() { return *MapData::ins; }

// --- the chart's commands --------------------------------------------------------------------------------------------

static float NumberIn(const std::string& text, float whenEmpty) {
  if (text.empty()) return whenEmpty;
  if (const std::optional<float> number = ParseFloat(text)) return *number;
  throw std::runtime_error("the chart has \"" + text + "\" where a number is expected");
}

// Makes names comparable: authors write them with different capitals, and sometimes with spaces around them.
static std::string Plain(const std::string& name) { return StringUtils::FoldCase(StringUtils::Trim(name)); }

void ChartCommands::HandleEvent(Zarbo::NoteEventItem& item) {
  item.onTrigger.Raise();
  TryCall(*this, [&] { Execute(item.triggerType, item.mappingEventData1, item.mappingEventData2); });
}

void ChartCommands::Execute(TriggerType command, const std::string& one, const std::string& two) {
  switch (command) {
    case TriggerType::None:
      return;
    case TriggerType::Add_Camera_Zoom:
      return View().ZoomOnBeat(NumberIn(one, 0.015f), NumberIn(two, 0.03f));
    case TriggerType::Play_Animation:
      return PlayAnimationOf(two, one);
    case TriggerType::Change_Character:
      return ChangeCharacter(one, two);
    case TriggerType::Lyric:
      return ShowLyric(one, two);
    case TriggerType::Screen_Shake:
      if (DataEventHandler::ins->isShakePostion) View().ShakeScreen(one, two, ShakenProperty::POSITION);
      if (DataEventHandler::ins->isShakeRotation) View().ShakeScreen(one, two, ShakenProperty::ROTATION);
      if (DataEventHandler::ins->isShakeScale) View().ShakeScreen(one, two, ShakenProperty::SCALE);
      return;
    case TriggerType::Change_Scroll_Speed:
      return onScrollSpeed.Raise(NumberIn(one, 0), ParseFloat(two).value_or(0));
  }
}

namespace {

// The characters that a chart's commands can name. PLAYER is always the player's usual singer, even if the player has chosen
// to play the opponent's side.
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

// Shows a line of the lyrics in the TextAnimation on the object called `place`, or else in the first TextAnimation on the
// stage.
void ChartCommands::ShowLyric(const std::string& place, const std::string& words) {
  const SceneObject& stage = Stage().Object();
  const SceneObject* named = place.empty() ? nullptr : stage.Child(place);
  auto* text = named ? named->Get<TextAnimation>() : nullptr;
  if (!text) text = stage.GetBelow<TextAnimation>(SceneObject::Search::ALL);
  if (text)
    text->Play(words);
  else
    Log::Warning("Can not find TextAnimation component InGameShowText");
}

void ChartCommands::PlayAnimationOf(const std::string& who, const std::string& animation) {
  Log::Info("Anim to play: {} charcter {}", animation, who);
  const std::string name = Plain(who);
  const float number = ParseFloat(name).value_or(0);
  const Part part = name == "bf" || name == "boyfriend" || number == 1    ? Part::PLAYER
                    : name == "gf" || name == "girlfriend" || number == 2 ? Part::THIRD
                                                                          : Part::OPPONENT;
  if (const Ref<Character>& character = Cast(Stage(), part).character)
    character->PlayAnimationByName(animation);
  else
    Log::Warning("Can not find character to play animation");
}

// Replaces a character with another one, which is hidden on the stage until then.
void ChartCommands::ChangeCharacter(const std::string& who, const std::string& newName) {
  const int kind = who == "gf" || who == "girlfriend"  ? 2
                   : who == "dad" || who == "opponent" ? 1
                                                       : static_cast<int>(ParseFloat(who).value_or(0));
  Log::Info("Auto Change_Character: {} to {} Char type {}", who, newName, kind);
  if (kind < 0 || kind > 2) return;
  const Cast cast(Stage(), static_cast<Part>(kind));
  const Ref<Character> before = cast.character;
  if (!before || Plain(before->Object().name) == Plain(newName)) return;

  AddIfMissing(cast.others, *before);
  const auto found = std::ranges::find_if(cast.others, [&](const Ref<Character>& character) {
    return character && Plain(character->Object().name) == Plain(newName);
  });
  if (found == cast.others.end()) return Log::Info("Can not find character name {}", Plain(newName));

  SceneObject& newcomer = (*found)->Object();
  newcomer.Show();
  (*found)->SetAlpha(before->GetAlpha());
  before->SetAlpha(0);
  before->Object().Hide();
  if (kind == 0) Stage().ChangeMyPlayerInMap(newcomer);
  if (kind == 1) Stage().ChangeOpPlayerInMap(newcomer);
  if (kind == 2) Stage().ChangeGirlfriendInMap(newcomer);
}
