#include "songs/EventData.h"

#include "core/ChoiceKeys.h"
#include "engine/Engine.h"
#include "engine/files/Preferences.h"

static std::string ClaimedKey(const std::string& eventId, int week) { return eventId + "_reward_" + std::to_string(week); }

bool EventReward::IsRewardClaimed(const std::string& eventId) const {
  return engine->preferences.GetInt(ClaimedKey(eventId, weekIndex)) > 0;
}

const EventWeekSetting* EventData::GetWeekSetting(int week) const {
  for (const EventWeekSetting& setting : listWeekSetting)
    if (setting.index == week) return &setting;
  return nullptr;
}

std::vector<EventReward> EventData::GetWeekReward(int week) const {
  std::vector<EventReward> rewards;
  for (const EventReward& reward : listEventReward)
    if (reward.weekIndex == week) rewards.push_back(reward);
  return rewards;
}

void EventData::ClaimReward(const EventReward& reward) const {
  engine->preferences.SetInt(ClaimedKey(eventId, reward.weekIndex), 1);
  engine->preferences.SetInt(ChoiceKeys::Unlocked(std::string(EnumDescription(reward.rewardType)), reward.rewardId), 1);
}

void EventData::ClaimWeekRewards(int week) const {
  for (const EventReward& reward : GetWeekReward(week)) ClaimReward(reward);
}

void EventWeekSetting::Describe(Type<EventWeekSetting>& type) {
  type.Field("index", &EventWeekSetting::index)
      .Field("weekName", &EventWeekSetting::weekName)
      .Field("hardMode", &EventWeekSetting::hardMode);
}

void EventReward::Describe(Type<EventReward>& type) {
  type.Field("weekIndex", &EventReward::weekIndex)
      .Field("rewardType", &EventReward::rewardType)
      .Field("rewardId", &EventReward::rewardId)
      .Field("rewardName", &EventReward::rewardName)
      .Field("rewardIcon", &EventReward::rewardIcon)
      .Field("number", &EventReward::number);
}

void EventData::Describe(Type<EventData>& type) {
  type.Field("eventId", &EventData::eventId)
      .Field("eventName", &EventData::eventName)
      .Field("listEventReward", &EventData::listEventReward)
      .Field("listWeekSetting", &EventData::listWeekSetting);
}
