#pragma once

#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/base/Type.h"
#include "engine/draw/Sprite.h"

struct EventWeekSetting {
  int index = 0;  // the week
  std::string weekName;
  Difficulty hardMode = Difficulty::easy;

  static void Describe(Type<EventWeekSetting>& type);
};

enum class EventRewardType { MyCharacter, GirlFriend, OpponentCharacter, ArrowTheme };

// The description is what the pickers put before the key of such an item.
template <>
inline constexpr EnumName<EventRewardType> ENUM_NAMES<EventRewardType>[] = {
    {EventRewardType::MyCharacter, "MyCharacter", ""},
    {EventRewardType::GirlFriend, "GirlFriend", "GF-"},
    {EventRewardType::OpponentCharacter, "OpponentCharacter", "OP-"},
    {EventRewardType::ArrowTheme, "ArrowTheme", "NOTE-"}};

struct EventReward {
  int weekIndex = 0;  // clearing this week earns it
  EventRewardType rewardType = EventRewardType::MyCharacter;
  std::string rewardId;
  std::string rewardName;
  Ref<Sprite> rewardIcon;
  int number = 1;

  bool IsRewardClaimed(const std::string& eventId) const;  // all rewards of a week are claimed together

  static void Describe(Type<EventReward>& type);
};

// A limited run of weeks with songs of its own, and what a player can win there.
class EventData {
 public:
  std::string eventId;  // also the name of its scene
  std::string eventName;
  std::vector<EventReward> listEventReward;
  std::vector<EventWeekSetting> listWeekSetting;

  const EventWeekSetting* GetWeekSetting(int week) const;
  std::vector<EventReward> GetWeekReward(int week) const;
  void ClaimReward(const EventReward& reward) const;
  void ClaimWeekRewards(int week) const;

  static void Describe(Type<EventData>& type);
};
