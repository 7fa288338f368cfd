#pragma once

#include <vector>

#include "ads/BannerAds.h"
#include "audio/BPMTick.h"
#include "engine/scene/Callbacks.h"
#include "scenes/HighScore.h"
#include "scenes/WeekSelectItem.h"

// Leafs through the weeks of the story. The one on show is always the session's current week; each has a template of its
// own, "weekselect/" and its id, or "weekselect/Default".
class WeekSelect : public Component {
 public:
  static inline Ref<WeekSelect> ins;

  Ref<HighScore> highScore;
  Ref<Text> currentWeek;  // its title
  Ref<SceneObject> gLockWeek, gStartGame;
  Ref<SceneObject> risingNotes;  // shown while the story is that of rising notes
  Ref<BannerAds> bannerAds;      // for weeks that are banners for other games; without it there are none
  Ref<SceneObject> tWeekItemHolder;
  Ref<BPMTick> bPMTick;                        // for characters without music of their own
  std::vector<Ref<WeekSelectItem>> weekItems;  // by week; nothing for a number that no song has
  Callbacks onOpen;                            // there is something to see: the screen before it can go

  void NextWeek() { Step(1); }
  void PrevWeek() { Step(-1); }
  bool RefreshWeek();  // false: there is nothing to show of the current week

  void OnWake() override { ins = this; }
  void OnEnable() override;
  void OnStart() override;
  void OnDisable() override;
  static void Describe(Type<WeekSelect>& type);

 private:
  void Step(int by);
  void ShowItem(int week);  // none, where it has none
  bool ShowBanner(int week);
  Routine LoadWeekSelect();
  Routine LoadItem(std::string weekId);

  bool isLoaded = false;
};
