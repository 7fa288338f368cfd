#include "state/PlayResult.h"

#include <algorithm>

#include "core/CommonExtensions.h"
#include "engine/base/Numbers.h"
#include "state/PlayMode.h"

PlayResult::~PlayResult() = default;
PlayResultGameMode DuelPlayResult::GetGameMode() const { return PlayResultGameMode::TwoBoppel; }

void PlayResult::OnPressedLane(int lane) {
  if (std::ranges::find(pressedLanes, lane) == pressedLanes.end()) pressedLanes.push_back(lane);
}

void PlayResult::SetGameMode(GameMode mode) { resultMode = PlayMode::Of(mode).countsAs; }

std::string PlayResult::ToString() const {
  const auto flag = [](bool value) { return value ? "True" : "False"; };
  return fmt::format(
      "accuracy: {}, miss {}, rating {}, date {}, difficulty {}, week {}, game mode {}, clear week {}, song id {}, "
      "pressed lane {}, try week {}",
      NumberToText(Accuracy), MissCount, Rating, CommonExtensions::FormatDate(PlayDate), EnumToName(SongDifficulty), Week,
      EnumToName(GetGameMode()), flag(IsClearWeek), SongId, GetPressedLaneCount(), flag(IsTryWeek));
}
