#include "stage/GameCounter.h"

#include <fmt/format.h>

#include <algorithm>

#include "engine/base/Locale.h"

// Converts a number to a text with up to seven significant digits, such as "2.5".
static std::string ForPlayers(float number) {
  std::string text = fmt::format("{:.7g}", number);
  if (const size_t point = text.find('.'); point != text.npos) text.replace(point, 1, Locale::DecimalSeparator());
  return text;
}

void GameCounter::Count(float delta) {
  SetCount(currentCount + delta);
  const auto landed = std::ranges::find_if(listEvents, [this](const GameCounterEvent& event) {
    return event.countMin <= currentCount && currentCount <= event.countMax;
  });
  if (landed != listEvents.end() && landed->trigger) landed->trigger->Trigger();
}

void GameCounter::SetCount(float value) {
  currentCount = value;
  if (counterText)
    counterText->text = prefixCounterText + ForPlayers(currentCount + offsetCountDisplay) + afterFixCounterText;
}

void GameCounterEvent::Describe(Type<GameCounterEvent>& type) {
  type.Field("countMin", &GameCounterEvent::countMin)
      .Field("countMax", &GameCounterEvent::countMax)
      .Field("trigger", &GameCounterEvent::trigger);
}

void GameCounter::Describe(Type<GameCounter>& type) {
  type.Field("counterID", &GameCounter::counterID)
      .Field("counterText", &GameCounter::counterText)
      .Field("currentCount", &GameCounter::currentCount)
      .Field("prefixCounterText", &GameCounter::prefixCounterText)
      .Field("afterFixCounterText", &GameCounter::afterFixCounterText)
      .Field("offsetCountDisplay", &GameCounter::offsetCountDisplay)
      .Field("listEvents", &GameCounter::listEvents)
      .Action("Count", &GameCounter::Count)
      .Action("SetCount", &GameCounter::SetCount);
}
REGISTER_TYPE(GameCounter);
