#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "songs/EventData.h"

// Shows a week of an event, or the rewards of a week. A template can leave out txtName, txtHardMode, gGlow, gFinished and
// gNext.
//
// The template can contain extra pictures, which are found by name. Pictures called `easy`, `normal` and `hard` are only
// shown at that difficulty. Their parent is the item itself, gGlow or gFinished. If the reward icon has a child named after
// the reward, such as `GF-octopus`, that child is shown instead of the icon.
class WeekEventItem : public Component {
 public:
  enum class WeekEventItemType { week, reward };

  WeekEventItemType type = WeekEventItemType::week;
  Ref<Text> txtName, txtHardMode;
  // gGlow is shown if the item is the current one, gFinished if it is done, and gNext if another item follows.
  Ref<SceneObject> gGlow, gFinished, gNext;
  std::vector<Ref<Text>> listTxtTrackName;
  Ref<SceneObject> tRewardHolder, gRewardItemTemplate;

  // The data that the item shows: either a week or rewards
  EventWeekSetting weekSetting;
  std::vector<EventReward> listReward;

  void SetData(const EventWeekSetting& setting);
  void SetData(const std::vector<EventReward>& rewards);  // all rewards must belong to the same week

  static void Describe(Type<WeekEventItem>& type);

 private:
  void ShowMarks(bool isNow, bool isDone, bool hasNext);
  void AddIcon(const EventReward& reward);
  void ReceiveRewards();
};

template <>
inline constexpr EnumName<WeekEventItem::WeekEventItemType> ENUM_NAMES<WeekEventItem::WeekEventItemType>[] = {
    {WeekEventItem::WeekEventItemType::week, "week"}, {WeekEventItem::WeekEventItemType::reward, "reward"}};
