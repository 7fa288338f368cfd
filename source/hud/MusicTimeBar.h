#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// How far the song has come, and how much of it is left. It goes by the song clock while the song is played, and otherwise
// stands still.
class MusicTimeBar : public Component {
 public:
  Ref<Slider> sliderTime;
  Ref<Text> txtTimeLeft;
  Ref<Text> txtTime;           // seconds that have passed; for authors only, so hidden here
  Ref<Button> buttonSkipTime;  // the same
  float timeSkip = 10;         // seconds

  void OnBtnSkipTimeClick();

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<MusicTimeBar>& type);
};
