#pragma once

#include <functional>
#include <string>

#include "engine/ui/Text.h"

// A text that counts down in whole seconds. It uses the real clock, so it keeps running while the game is paused, unless
// Hold is called.
class TimeCountDown : public Component {
 public:
  Ref<Text> text;             // null: the Text on the same object
  bool isTimeFormat = false;  // true: shows "1m 15sec"; false: shows "75"
  std::string prefixTxt, endTxt;
  float time = 0;            // seconds left; if it is above 0 at the start, the countdown starts by itself
  float updateInterval = 1;  // seconds between two updates of `time`

  void StartRun(int seconds, std::function<void(bool)> onEnd = {}, std::function<void(int)> onNewSecond = {});
  void Stop();             // stops without calling onEnd
  void Hold(bool isHeld);  // true: stops the countdown for now; false: continues it
  int GetTime() const { return static_cast<int>(time); }
  void setText(const std::string& words) { text->text = words; }
  void setUpdateTextFlag(bool flag) { isUpdateText = flag; }  // false: the countdown goes on, but doesn't change the text

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<TimeCountDown>& type);

 private:
  int WholeSeconds() const;
  void RefreshCountdownText();

  std::function<void(bool)> onFinish;
  std::function<void(int)> onTick;
  bool isRunning = false, isHeld = false, isUpdateText = false;
  int lastWholeSecond = 0;
  double lastStepTime = 0;  // time of the last step on the real clock; while isHeld is true: seconds since the last step
};
