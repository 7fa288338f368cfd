#pragma once

#include <functional>
#include <string>

#include "engine/ui/Text.h"

// A text that counts whole seconds down. It goes by the real clock, so it runs on while the game is paused,
// unless somebody holds it.
class TimeCountDown : public Component {
 public:
  Ref<Text> text;             // none: the one beside it
  bool isTimeFormat = false;  // "1m 15sec" in place of "75"
  std::string prefixTxt, endTxt;
  float time = 0;            // seconds left; above 0 from the start: it begins by itself
  float updateInterval = 1;  // seconds from step to step

  void StartRun(int seconds, std::function<void(bool)> onEnd = {}, std::function<void(int)> onNewSecond = {});
  void Stop();             // nobody is called any more
  void Hold(bool isHeld);  // false: it goes on where it was
  int GetTime() const { return static_cast<int>(time); }
  void setText(const std::string& words) { text->text = words; }
  void setUpdateTextFlag(bool flag) { isUpdateText = flag; }  // false: it counts, but leaves the text alone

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
  double lastStepTime = 0;
};
