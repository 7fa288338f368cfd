#pragma once

#include <vector>

#include "audio/BPMTick.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "scenes/WeekEventItem.h"
#include "travel/SceneController.h"

// The screen of an event: its weeks in order, each at its own difficulty, with what can be won there. Its scene is named by
// the event's id and brings the songs along.
class EventController : public SceneController {
 public:
  Ref<SceneObject> tListHolder;
  Ref<SceneObject> gWeekItem, gRewardItem;  // templates
  Ref<Text> txtName;
  Ref<Button> btnNext, btnQuit;
  Ref<WeekEventItem> gRewardReceive;

  // Any of these may be missing
  Ref<WeekEventItem> gWeekNow;    // once more the week that comes next, with what has no room in its row
  Ref<ScrollView> scrollbar;      // where there is more than the screen can hold
  Ref<BPMTick> bPMTick;           // what moves on the beat in the rows follows it
  std::vector<glm::vec3> places;  // x, y and scale of the rows in place of a layout, from the week that matters now on

  void PlayEventWeek();
  void QuitEvent();
  void ReceiveReward(const std::vector<EventReward>& rewards, int week);

  void OnStart() override;
  static void Describe(Type<EventController>& type);

 private:
  void BuildEventList();
  WeekEventItem& AddRow(const SceneObject& original);
  std::vector<EventReward> WaitingReward() const;
  int NearestWeek() const;
  void PlaceRows(size_t nearest);
  void FollowBeat();
  Routine ReloadAfterReward();

  bool isReceiving = false;
};
