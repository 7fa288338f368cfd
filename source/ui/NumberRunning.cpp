#include "ui/NumberRunning.h"

#include <cmath>

#include "core/CommonUtils.h"
#include "core/GameUtils.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"

void NumberRunning::OnWake() {
  if (!text) text = Object().Get<Text>();
}

void NumberRunning::startRun(double from, double to, float seconds, std::function<void()> onDone) {
  const float delta = engine->clock.delta;
  const double way = to - from;
  const double step = seconds > 0 && delta > 0 ? std::trunc(way * delta / seconds) : way;
  stepPerFrame = step != 0 ? step : std::copysign(1, way);
  numFrom = from;
  numTo = to;
  onFinished = std::move(onDone);
  isRunning = true;
}

void NumberRunning::OnUpdate() {
  if (!isRunning) return;
  const double next = numFrom + stepPerFrame;
  if (stepPerFrame > 0 ? next < numTo : next > numTo) {
    numFrom = next;
  } else {
    isRunning = false;
    numFrom = numTo;
    CommonUtils::InvokeSafe(std::function(onFinished));
  }
  text->text = prefix + FormatValue(numFrom) + suffix;
}

std::string NumberRunning::FormatValue(double value) const {
  return isDotFormat ? GameUtils::FormatNumber(value) : NumberToText(value);
}

void NumberRunning::Describe(Type<NumberRunning>& type) {
  type.Field("text", &NumberRunning::text)
      .Field("prefix", &NumberRunning::prefix)
      .Field("suffix", &NumberRunning::suffix)
      .Field("isDotFormat", &NumberRunning::isDotFormat);
}
REGISTER_TYPE(NumberRunning);
