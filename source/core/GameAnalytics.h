#pragma once

#include <optional>
#include <string>

// What the makers of the game may learn of how it is played. Ids go out as they are given.
namespace GameAnalytics {

enum class Progression { START, COMPLETE, FAIL };

void SendDesignEvent(const std::string& id, std::optional<int> value = {});
void SendProgressionEvent(Progression status, const std::string& what, std::optional<int> score = {});
void SendAdEvent(const std::string& kind, const std::string& network, const std::string& placement);  // one is shown

}  // namespace GameAnalytics
