#pragma once

#include "engine/platform/PlatformServices.h"

// Writes each event as a line of JSON to a file in the player's own folder; nothing is sent. When the file is full, it is
// renamed and a new one begins. Only one old file is kept.
class LocalAnalytics : public Analytics {
 public:
  static constexpr const char *NAME = "events.jsonl", *OLDER_NAME = "events-older.jsonl";
  static constexpr size_t MOST_BYTES = 1'000'000;

  void Send(const std::string& event, const std::map<std::string, std::string>& values) override;
};
