#pragma once

#include "engine/ui/Graphic.h"
#include "hud/ResultPanel.h"
#include "songs/Song.h"

// The last song of a story week has been sung: how the week went, and which week that opens.
class ZarboWeekClear : public ResultPanel {
 public:
  Ref<SceneObject> gUnlockWeek;
  Ref<Text> txtResult2;         // in there: who waits in the new week, and the songs
  Ref<Image> postcard;          // from the new week, or from this one
  Ref<SceneObject> gStoryOver;  // shown after the last week
  Ref<SceneObject> gTrialOver;  // shown after a week that stays locked

  static void Describe(Type<ZarboWeekClear>& type);

 protected:
  Routine UpdateInfo() override;

 private:
  void TellOfWeek(const Songs& songs);
  void ShowPostcard(const Song& song);
};
