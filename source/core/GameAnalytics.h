#pragma once

#include <optional>
#include <string>

// Sends analytics events, which tell the makers of the game how it is played.
namespace GameAnalytics {

enum class Progression { START, COMPLETE, FAIL };

void SendDesignEvent(const std::string& id, std::optional<int> value = {});
void SendProgressionEvent(Progression status, const std::string& what, std::optional<int> score = {});
void SendAdEvent(const std::string& kind, const std::string& network, const std::string& placement);  // for each ad shown

}  // namespace GameAnalytics
