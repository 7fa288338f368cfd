#pragma once

#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/base/Clock.h"

// The result of playing a song once. GameController fills it in, achievements and challenges evaluate it.
class PlayResult {
 public:
  enum class PlayResultGameMode {
    FreePlay,
    StoryMode,
    EventMode,
    Challenge,
    SkipballFreePlay,
    FreePlayShottingGame,
    NodeUp,
    TwoBoppel
  };

  virtual ~PlayResult();

  int Score = 0;
  int PerfectCount = 0, GoodCount = 0, CoolCount = 0, MissCount = 0;
  int Rating = 0;  // 1 to 99; 5 means among the best 5 percent of players
  Date PlayDate;
  Difficulty SongDifficulty = Difficulty::easy;
  int Week = 0;
  std::string WeekId;
  bool IsClearWeek = false;  // the song was the last one of its story week
  bool IsTryWeek = false;    // the week was still locked, and opened with an advertisement
  std::string SongId;
  float Accuracy = 0;             // 0 to 100
  bool IsFinished = true;         // false: the song was lost
  std::vector<int> pressedLanes;  // each pressed lane once, in the order of the first press

  void OnPressedLane(int lane);
  int GetPressedLaneCount() const { return static_cast<int>(pressedLanes.size()); }
  void SetGameMode(GameMode mode);
  virtual PlayResultGameMode GetGameMode() const { return resultMode; }
  std::string ToString() const;  // one line for the log

 private:
  PlayResultGameMode resultMode = PlayResultGameMode::FreePlay;
};

class DuelPlayResult : public PlayResult {
 public:
  PlayResultGameMode GetGameMode() const override;
};

using PlayResultGameMode = PlayResult::PlayResultGameMode;

template <>
inline constexpr EnumName<PlayResultGameMode> ENUM_NAMES<PlayResultGameMode>[] = {
    {PlayResultGameMode::FreePlay, "FreePlay", "Free Play"},
    {PlayResultGameMode::StoryMode, "StoryMode", "Story"},
    {PlayResultGameMode::EventMode, "EventMode", "Event"},
    {PlayResultGameMode::Challenge, "Challenge", "Challenge"},
    {PlayResultGameMode::SkipballFreePlay, "SkipballFreePlay", "Skipball"},
    {PlayResultGameMode::FreePlayShottingGame, "FreePlayShottingGame", "Shooting"},
    {PlayResultGameMode::NodeUp, "NodeUp", "Node Up"},
    {PlayResultGameMode::TwoBoppel, "TwoBoppel", "Two Boppel"}};
