#include "scenes/WeekEventItem.h"

#include "core/CommonExtensions.h"
#include "engine/Engine.h"
#include "engine/base/Locale.h"
#include "engine/scene/World.h"
#include "engine/ui/Controls.h"
#include "scenes/EventController.h"
#include "state/LevelController.h"

REGISTER_TYPE(WeekEventItem);

static void ShowAtDifficulty(const SceneObject& holder, Difficulty difficulty) {
  for (const auto& [value, name, description] : ENUM_NAMES<Difficulty>)
    if (SceneObject* picture = holder.Child(name)) picture->SetActive(value == difficulty);
}

void WeekEventItem::SetData(const EventWeekSetting& setting) {
  const LevelController& session = *LevelController::ins;
  weekSetting = setting;
  if (txtName) txtName->text = Locale::Upper(setting.weekName);
  if (txtHardMode) txtHardMode->text = Locale::Upper(EnumToName(setting.hardMode));
  ShowMarks(setting.index == session.currentWeek, setting.index < session.currentWeek,
            type == WeekEventItemType::week || setting.index == session.GetMaxWeekLocal() - 1);
  for (const SceneObject* holder : {&Object(), gGlow.get(), gFinished.get()})
    if (holder) ShowAtDifficulty(*holder, setting.hardMode);
  const Songs songs = session.GetWeekSong(setting.index);
  for (size_t i = 0; i < listTxtTrackName.size(); ++i) {
    listTxtTrackName[i]->Object().SetActive(i < songs.size());
    if (i < songs.size()) listTxtTrackName[i]->text = songs[i]->songName;
  }
}

void WeekEventItem::SetData(const std::vector<EventReward>& rewards) {
  const LevelController& session = *LevelController::ins;
  listReward = rewards;
  const EventReward& first = rewards.front();
  const bool isClaimed = first.IsRewardClaimed(session.eventId);
  const bool isReceivable = first.weekIndex < session.currentWeek && !isClaimed;
  ShowMarks(isReceivable, isClaimed, type == WeekEventItemType::week || first.weekIndex != session.GetMaxWeekLocal());
  if (isReceivable && !Object().Get<Button>())
    Object().Add<Button>().onClick.added.Add(this, &WeekEventItem::ReceiveRewards);
  CommonExtensions::DestroyAllChildren(*tRewardHolder);
  for (const EventReward& reward : rewards) AddIcon(reward);
}

void WeekEventItem::ShowMarks(bool isNow, bool isDone, bool hasNext) {
  if (gGlow) gGlow->SetActive(isNow);
  if (gFinished) gFinished->SetActive(isDone);
  if (gNext) gNext->SetActive(hasNext);
}

static const char* KindOf(const EventReward& reward) {
  switch (reward.rewardType) {
    case EventRewardType::GirlFriend:
      return "GIRLFRIEND";
    case EventRewardType::OpponentCharacter:
      return "OPPONENT";
    case EventRewardType::ArrowTheme:
      return "ARROW";
    default:
      return "BOYFRIEND";
  }
}

void WeekEventItem::AddIcon(const EventReward& reward) {
  SceneObject& icon = Instantiate(*gRewardItemTemplate, tRewardHolder.get());
  icon.Show();
  auto& picture = icon.Need<Image>();
  picture.sprite = reward.rewardIcon;
  if (SceneObject* figure = icon.Child(std::string(EnumDescription(reward.rewardType)) + reward.rewardId)) {
    picture.SetEnabled(false);
    figure->Show();
  }
  auto* kind = icon.GetBelow<Text>(SceneObject::Search::ALL);
  if (!kind) return;
  kind->text = KindOf(reward);
  // If there is only one reward, its label gets the full width.
  if (listReward.size() == 1) kind->Object().rect->size.x = tRewardHolder->Extent().x;
}

void WeekEventItem::ReceiveRewards() {
  if (auto* screen = engine->world.Find<EventController>()) screen->ReceiveReward(listReward, listReward.front().weekIndex);
}

void WeekEventItem::Describe(Type<WeekEventItem>& type) {
  type.Field("type", &WeekEventItem::type)
      .Field("txtName", &WeekEventItem::txtName)
      .Field("txtHardMode", &WeekEventItem::txtHardMode)
      .Field("gGlow", &WeekEventItem::gGlow)
      .Field("gFinished", &WeekEventItem::gFinished)
      .Field("gNext", &WeekEventItem::gNext)
      .Field("listTxtTrackName", &WeekEventItem::listTxtTrackName)
      .Field("tRewardHolder", &WeekEventItem::tRewardHolder)
      .Field("gRewardItemTemplate", &WeekEventItem::gRewardItemTemplate);
}
