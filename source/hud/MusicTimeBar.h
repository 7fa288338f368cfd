#pragma once

#include "engine/ui/Controls.h"
#include "engine/ui/Text.h"

// Shows how far the song has come, and how much of it is left. It only moves while the song is playing.
class MusicTimeBar : public Component {
 public:
  Ref<Slider> sliderTime;
  Ref<Text> txtTimeLeft;
  Ref<Text> txtTime;           // elapsed seconds; only for authors, hidden in the game
  Ref<Button> buttonSkipTime;  // skips `timeSkip` seconds; only for authors, hidden in the game
  float timeSkip = 10;         // seconds

  void OnBtnSkipTimeClick();

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<MusicTimeBar>& type);
};
