#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "stage/DoTrigger.h"

// What happens when a count lands between the two, both included.
struct GameCounterEvent {
  float countMin = 0, countMax = 0;
  Ref<DoTrigger> trigger;

  static void Describe(Type<GameCounterEvent>& type);
};

// Counts whatever a stage's data lets it count, shows the number, and fires when a count lands in one of its ranges.
class GameCounter : public Component {
 public:
  std::string counterID;  // for authors alone
  Ref<Text> counterText;
  float currentCount = 0;
  std::string prefixCounterText, afterFixCounterText;
  float offsetCountDisplay = 0;              // what is shown is so much more than the count
  std::vector<GameCounterEvent> listEvents;  // the first whose range holds the count fires

  void Count(float delta);
  void SetCount(float value);  // fires nothing

  static void Describe(Type<GameCounter>& type);
};
