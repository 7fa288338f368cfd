#pragma once

#include <gmock/gmock.h>

#include "TestSession.h"
#include "achievements/AchievementCollection.h"
#include "state/stores/LocalRepositories.h"

// Reads filters and achievements from JSON, and makes song results to test them with. The game has five songs: a and b in
// week 0, c and d in week 1, e in week 2.
class AchievementTest : public SessionTest {
 protected:
  template <class T = BaseAchievementFilter>
  static std::shared_ptr<T> Read(const std::string& json) {
    Reader reader("test");
    std::shared_ptr<T> record;
    Value<std::shared_ptr<T>>::Read(Json::Parse(json), record, reader);
    return record;
  }

  // The result of a story song that was sung to its end.
  static std::shared_ptr<PlayResult> Play(const std::string& song = "c", int misses = 0) {
    auto play = std::make_shared<PlayResult>();
    play->SetGameMode(GameMode::StoryMode);
    play->SongId = song;
    play->MissCount = misses;
    if (const SongPtr known = Session().GetSong(song)) {
      play->Week = known->week;
      play->WeekId = known->weekId;
      play->IsClearWeek = Session().GetWeekSong(known->week).back() == known;
    }
    return play;
  }
  static FinishedGameActivity Sung(const std::string& song = "c", int misses = 0) {
    return FinishedGameActivity(Play(song, misses));
  }

  static AchievementStore& Store() { return LocalRepositories::Instance().GetAchievementStore(); }
};
