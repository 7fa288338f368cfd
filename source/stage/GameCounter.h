#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "stage/DoTrigger.h"

// Fires a trigger when the count lands between countMin and countMax, both included.
struct GameCounterEvent {
  float countMin = 0, countMax = 0;
  Ref<DoTrigger> trigger;

  static void Describe(Type<GameCounterEvent>& type);
};

// A counter that authors can use for anything on their stage. Shows its count, and fires triggers when the count reaches
// certain values.
class GameCounter : public Component {
 public:
  std::string counterID;  // only a label for authors
  Ref<Text> counterText;
  float currentCount = 0;
  std::string prefixCounterText, afterFixCounterText;
  float offsetCountDisplay = 0;              // added to the number that is shown, not to the count
  std::vector<GameCounterEvent> listEvents;  // only the first event whose range contains the count fires

  void Count(float delta);
  void SetCount(float value);  // changes the count without firing triggers

  static void Describe(Type<GameCounter>& type);
};
