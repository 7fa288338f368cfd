#pragma once

#include "engine/ui/Graphic.h"
#include "hud/ResultPanel.h"
#include "songs/Song.h"

// The result panel after the last song of a story week: how the week went, and which week is now unlocked.
class ZarboWeekClear : public ResultPanel {
 public:
  Ref<SceneObject> gUnlockWeek;
  Ref<Text> txtResult2;         // the singer and the songs of the unlocked week
  Ref<Image> postcard;          // a picture of the unlocked week or, if none was unlocked, of the week just completed
  Ref<SceneObject> gStoryOver;  // shown after the last week
  Ref<SceneObject> gTrialOver;  // shown after the trial of a locked week

  static void Describe(Type<ZarboWeekClear>& type);

 protected:
  Routine UpdateInfo() override;

 private:
  void ShowWeekSummary(const Songs& songs);
  void ShowPostcard(const Song& song);
};
