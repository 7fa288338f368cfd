#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "songs/EventData.h"

// A week of an event, or what can be won there. Whatever has no place on its template is left out.
//
// Pictures of its own kind stand in the template by name: below the week itself, its glow and its mark, `easy`, `normal` and
// `hard` are shown at that difficulty alone; below a reward's icon, a figure that is named as the pickers save it
// (`GF-octopus`) takes the icon's place.
class WeekEventItem : public Component {
 public:
  enum class WeekEventItemType { week, reward };

  WeekEventItemType type = WeekEventItemType::week;
  Ref<Text> txtName, txtHardMode;
  Ref<SceneObject> gGlow, gFinished, gNext;  // now, done, and the way on from here
  std::vector<Ref<Text>> listTxtTrackName;
  Ref<SceneObject> tRewardHolder, gRewardItemTemplate;

  // What it shows: one or the other
  EventWeekSetting weekSetting;
  std::vector<EventReward> listReward;

  void SetData(const EventWeekSetting& setting);
  void SetData(const std::vector<EventReward>& rewards);  // of one week

  static void Describe(Type<WeekEventItem>& type);

 private:
  void ShowMarks(bool isNow, bool isDone, bool hasNext);
  void AddIcon(const EventReward& reward);
  void Take();
};

template <>
inline constexpr EnumName<WeekEventItem::WeekEventItemType> ENUM_NAMES<WeekEventItem::WeekEventItemType>[] = {
    {WeekEventItem::WeekEventItemType::week, "week"}, {WeekEventItem::WeekEventItemType::reward, "reward"}};
