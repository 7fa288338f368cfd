#include "core/GameAnalytics.h"

#include "engine/Engine.h"
#include "engine/platform/PlatformServices.h"

void GameAnalytics::SendDesignEvent(const std::string& id, std::optional<int> value) {
  std::map<std::string, std::string> values = {{"id", id}};
  if (value) values["value"] = std::to_string(*value);
  engine->platform.analytics->Send("design", values);
}

void GameAnalytics::SendAdEvent(const std::string& kind, const std::string& network, const std::string& placement) {
  engine->platform.analytics->Send("ad",
                                   {{"action", "show"}, {"kind", kind}, {"network", network}, {"placement", placement}});
}

void GameAnalytics::SendProgressionEvent(Progression status, const std::string& what, std::optional<int> score) {
  static constexpr const char* NAMES[] = {"start", "complete", "fail"};
  std::map<std::string, std::string> values = {{"status", NAMES[static_cast<int>(status)]}, {"id", what}};
  if (score) values["score"] = std::to_string(*score);
  engine->platform.analytics->Send("progression", values);
}
