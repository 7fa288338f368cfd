#include "core/GameUtils.h"

#include <fmt/format.h>

#include <algorithm>

#include "core/StringUtils.h"

static constexpr int MINUTE = 60, HOUR = 60 * MINUTE, DAY = 24 * HOUR;

namespace GameUtils {

std::string FormatNumber(double number) { return StringUtils::getNumberDot(number); }

std::string FormatDuration(int seconds) {
  std::string text;
  if (seconds >= DAY) text += std::to_string(seconds / DAY) + "d ";
  if (const int hours = seconds % DAY / HOUR; hours > 0) text += std::to_string(hours) + "h ";
  if (const int minutes = seconds % HOUR / MINUTE; minutes > 0) text += std::to_string(minutes) + "m ";
  return text + std::to_string(seconds % MINUTE) + "sec";
}

// A song may run a little past its end. The time left is then negative, and shows as "00".
std::string FormatClock(int seconds) {
  seconds = std::max(seconds, 0);
  const int minutes = seconds % HOUR / MINUTE, hours = seconds % DAY / HOUR;
  if (seconds < MINUTE) return fmt::format("{:02}", seconds);
  const std::string end = fmt::format("{:02}:{:02}", minutes, seconds % MINUTE);
  if (seconds < HOUR) return end;
  return seconds < DAY ? fmt::format("{}:{}", hours, end) : fmt::format("{}:{:02}:{}", seconds / DAY, hours, end);
}

bool ContainsIgnoreCase(const std::vector<std::string>& texts, const std::string& text) {
  return std::ranges::find(texts, StringUtils::FoldCase(text), StringUtils::FoldCase) != texts.end();
}

}  // namespace GameUtils
