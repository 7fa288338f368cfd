#pragma once

#include <optional>
#include <string>

// What the makers of the game may learn of how it is played. Ids go out as they are given.
namespace GameAnalytics {

enum class Progression { START, COMPLETE, FAIL };

void SendDesignEvent(const std::string& id);
void SendProgressionEvent(Progression status, const std::string& what, std::optional<int> score = {});

}  // namespace GameAnalytics
