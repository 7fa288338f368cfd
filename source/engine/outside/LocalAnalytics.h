#pragma once

#include "engine/outside/Outside.h"

// Keeps each event as a line of JSON in the player's own folder, for whoever wants to know how the game is played there.
// When the file is full, it takes the place of the older one.
class LocalAnalytics : public Analytics {
 public:
  static constexpr const char *NAME = "events.jsonl", *OLDER_NAME = "events-older.jsonl";
  static constexpr size_t MOST_BYTES = 1'000'000;

  void Send(const std::string& event, const std::map<std::string, std::string>& values) override;
};
