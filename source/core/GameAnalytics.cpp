#include "core/GameAnalytics.h"

#include "engine/Engine.h"
#include "engine/outside/Outside.h"

void GameAnalytics::SendDesignEvent(const std::string& id) {
  engine->outside.analytics->Send("design", {{"id", id}});
}

void GameAnalytics::SendProgressionEvent(Progression status, const std::string& what, std::optional<int> score) {
  static constexpr const char* NAMES[] = {"start", "complete", "fail"};
  std::map<std::string, std::string> values = {{"status", NAMES[static_cast<int>(status)]}, {"id", what}};
  if (score) values["score"] = std::to_string(*score);
  engine->outside.analytics->Send("progression", values);
}
