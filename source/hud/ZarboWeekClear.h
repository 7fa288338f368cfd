#pragma once

#include "hud/ResultPanel.h"

// The last song of a story week has been sung: how the week went, and which week that opens.
class ZarboWeekClear : public ResultPanel {
 public:
  Ref<SceneObject> gUnlockWeek;
  Ref<Text> txtResult2;  // in there: who waits in the new week, and the songs

  static void Describe(Type<ZarboWeekClear>& type);

 protected:
  Routine UpdateInfo() override;
};
