#pragma once

#include <vector>

#include "audio/BPMTick.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"
#include "scenes/WeekEventItem.h"
#include "travel/SceneController.h"

// The screen of an event. Lists the event's weeks (groups of songs), each with its own difficulty and rewards. The scene is
// named after the event's id, and contains the event's songs.
class EventController : public SceneController {
 public:
  Ref<SceneObject> tListHolder;
  Ref<SceneObject> gWeekItem, gRewardItem;  // templates
  Ref<Text> txtName;
  Ref<Button> btnNext, btnQuit;
  Ref<WeekEventItem> gRewardReceive;

  // Optional parts of the screen
  Ref<WeekEventItem> gWeekNow;    // shows the current week in more detail than its row in the list
  Ref<ScrollView> scrollbar;      // only needed if the rows don't all fit on the screen
  Ref<BPMTick> bPMTick;           // makes the objects in the rows move on the beat
  std::vector<glm::vec3> places;  // x, y and scale of each place for a row; the row of NearestWeek gets the first place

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
