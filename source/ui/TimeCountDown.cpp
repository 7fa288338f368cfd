#include "ui/TimeCountDown.h"

#include <algorithm>
#include <cmath>

#include "core/CommonUtils.h"
#include "core/GameUtils.h"
#include "engine/Engine.h"
#include "engine/motion/Tween.h"

void TimeCountDown::OnStart() {
  if (!text) text = Object().Get<Text>();
  if (time > 0) StartRun(GetTime(), onFinish, onTick);
}

void TimeCountDown::StartRun(int seconds, std::function<void(bool)> onEnd, std::function<void(int)> onNewSecond) {
  time = static_cast<float>(seconds);
  lastStepTime = engine->clock.real;
  lastWholeSecond = seconds;
  isRunning = isUpdateText = true;
  isHeld = false;
  onFinish = std::move(onEnd);
  onTick = std::move(onNewSecond);
  RefreshCountdownText();
}

void TimeCountDown::Stop() { isRunning = false; }

void TimeCountDown::Hold(bool hold) {
  if (std::exchange(isHeld, hold) == hold) return;
  const double now = engine->clock.real;
  lastStepTime = now - lastStepTime;  // while the countdown is held: the seconds since the last step
}

void TimeCountDown::OnUpdate() {
  if (!isRunning || isHeld) return;
  if (time < 0) {
    isRunning = false;
    CommonUtils::InvokeSafe(std::function(onFinish), true);  // calls a copy, because StartRun may replace onFinish meanwhile
    return;
  }
  const double now = engine->clock.real;
  if (now < lastStepTime + updateInterval) return;
  time -= static_cast<float>(now - lastStepTime);
  lastStepTime = now;
  if (WholeSeconds() < lastWholeSecond) {
    lastWholeSecond = WholeSeconds();
    CommonUtils::InvokeSafe(std::function(onTick), lastWholeSecond);
    if (text) Punch(text->Object(), ShakenProperty::SCALE, 0.3f, {0.3f, 0.3f, 0}, 6).SetRealTime();
  }
  RefreshCountdownText();
}

int TimeCountDown::WholeSeconds() const { return std::max(0, static_cast<int>(std::ceil(time))); }

void TimeCountDown::RefreshCountdownText() {
  if (!isUpdateText || !text) return;
  const int left = WholeSeconds();
  text->text = prefixTxt + (isTimeFormat ? GameUtils::FormatDuration(left) : std::to_string(left)) + endTxt;
}

void TimeCountDown::Describe(Type<TimeCountDown>& type) {
  type.Field("text", &TimeCountDown::text)
      .Field("isTimeFormat", &TimeCountDown::isTimeFormat)
      .Field("prefixTxt", &TimeCountDown::prefixTxt)
      .Field("endTxt", &TimeCountDown::endTxt)
      .Field("time", &TimeCountDown::time)
      .Field("updateInterval", &TimeCountDown::updateInterval)
      .Action("Stop", &TimeCountDown::Stop);
}
REGISTER_TYPE(TimeCountDown);
