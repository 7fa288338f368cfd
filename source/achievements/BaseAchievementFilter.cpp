#include "achievements/BaseAchievementFilter.h"

#include <algorithm>

#include "engine/base/Locale.h"

std::optional<Ref<Sprite>> IconOf(const AchievementFilters& filters) {
  for (const auto& filter : filters)
    if (const auto icon = filter->Icon()) return icon;
  return std::nullopt;
}

std::string ApplyKeywords(const AchievementFilters& filters, std::string text) {
  for (const auto& filter : filters) text = filter->ApplyKeywords(std::move(text));
  return text;
}

bool HasUnreadable(const AchievementFilters& filters) { return std::ranges::count(filters, nullptr) > 0; }

const PlayResult* FindPlayResult(const IAchievementCondition& condition) {
  const auto* result = dynamic_cast<const SongResultCondition*>(&condition);
  return result ? result->playResult.get() : nullptr;
}

std::string ReplaceKeyword(std::string text, std::string_view keyword, const std::string& words) {
  for (size_t place = 0; (place = text.find(keyword, place)) != text.npos; place += words.size())
    text.replace(place, keyword.size(), words);
  return text;
}

std::string Colored(const char* color, const std::string& text) {
  return "<color=" + std::string(color) + ">" + text + "</color>";
}

std::string LocalizedNumber(double number) { return Locale::FormatDecimal(number, 0, 2); }
