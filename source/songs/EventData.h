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

// For each type of reward: its name in data files, and the prefix of the preferences keys for rewards of this type (see
// ChoiceKeys).
template <>
inline constexpr EnumName<EventRewardType> ENUM_NAMES<EventRewardType>[] = {
    {EventRewardType::MyCharacter, "MyCharacter", ""},
    {EventRewardType::GirlFriend, "GirlFriend", "GF-"},
    {EventRewardType::OpponentCharacter, "OpponentCharacter", "OP-"},
    {EventRewardType::ArrowTheme, "ArrowTheme", "NOTE-"}};

struct EventReward {
  int weekIndex = 0;  // the week that the player must clear to earn the reward
  EventRewardType rewardType = EventRewardType::MyCharacter;
  std::string rewardId;
  std::string rewardName;
  Ref<Sprite> rewardIcon;
  int number = 1;

  bool IsRewardClaimed(const std::string& eventId) const;  // true if any reward for this week has been claimed

  static void Describe(Type<EventReward>& type);
};

// An event of the game, such as Lantern Week. Like the story, it consists of weeks, which have their own songs and rewards.
class EventData {
 public:
  std::string eventId;  // also the name of the event's scene
  std::string eventName;
  std::vector<EventReward> listEventReward;
  std::vector<EventWeekSetting> listWeekSetting;

  const EventWeekSetting* GetWeekSetting(int week) const;
  std::vector<EventReward> GetWeekReward(int week) const;
  void ClaimReward(const EventReward& reward) const;
  void ClaimWeekRewards(int week) const;

  static void Describe(Type<EventData>& type);
};
