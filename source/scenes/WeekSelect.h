#pragma once

#include <vector>

#include "ads/BannerAds.h"
#include "audio/BPMTick.h"
#include "engine/scene/Callbacks.h"
#include "scenes/HighScore.h"
#include "scenes/WeekSelectItem.h"

// Lets players page through the weeks (chapters) of the story. The week on the screen is always the session's current week.
// It is shown with the template "weekselect/ID", where ID is the week's id, or else with "weekselect/Default".
class WeekSelect : public Component {
 public:
  static inline Ref<WeekSelect> ins;

  Ref<HighScore> highScore;
  Ref<Text> currentWeek;  // title of the week
  Ref<SceneObject> gLockWeek, gStartGame;
  Ref<SceneObject> risingNotes;  // shown only in the story mode in which notes move upwards
  Ref<BannerAds> bannerAds;      // shows advertisements for other games, on pages after the last week; null: no such pages
  Ref<SceneObject> tWeekItemHolder;
  Ref<BPMTick> bPMTick;                        // makes the characters move on the beat
  std::vector<Ref<WeekSelectItem>> weekItems;  // one for each week; null: the week has no template
  Callbacks onOpen;  // called when this screen is open and its weeks are loaded; shows the weeks, and hides the main menu

  void NextWeek() { Step(1); }
  void PrevWeek() { Step(-1); }
  bool RefreshWeek();  // returns false if there is nothing to show for the current week

  void OnWake() override { ins = this; }
  void OnEnable() override;
  void OnStart() override;
  void OnDisable() override;
  static void Describe(Type<WeekSelect>& type);

 private:
  void Step(int by);
  void SlideIn(int side);   // 1: from the right, -1: from the left
  void ShowItem(int week);  // shows the week's item, if it has one, and hides all others
  bool ShowBanner(int week);
  Routine LoadWeekSelect();
  Routine LoadItem(std::string weekId);

  bool isLoaded = false;
};
