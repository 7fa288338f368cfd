#include "AchievementFixture.h"
#include "achievements/SongFilter.h"

namespace {

using FiltersTest = AchievementTest;

// Gives the same song result to filters of each kind. Checks whether each filter accepts the result, and how the filter is
// described to the player.
TEST_F(FiltersTest, EachFilterChecksAndDescribesAResult) {
  const auto play = Play("c", 2);
  play->PerfectCount = 30, play->GoodCount = 5, play->CoolCount = 1, play->Score = 120000;
  play->Accuracy = 96.43f, play->Rating = 9, play->SongDifficulty = Difficulty::hard;
  play->PlayDate = {2026, 12, 25, 20, 59, 0};  // a Friday
  for (const int lane : {0, 0, 3}) play->OnPressedLane(lane);
  Session().GetSong("c")->songName = "Cod";

  const struct {
    const char* filter;
    bool passes;
    const char* description;
  } CASES[] = {
      {R"({"PerfectFilter": {"perfect": 30, "compareModes": "MORE_THAN"}})", false, "Perfect <color=#FF0000>></color> 30"},
      {R"({"GoodFilter": {"good": 5, "compareModes": "EQUALS"}})", true, "Good <color=#FF0000>=</color> 5"},
      {R"({"CoolFilter": {"cool": 1}})", false, "Cool <color=#FF0000><</color> 1"},
      {R"({"MissFilter": {"totalMiss": 3}})", true, "Miss <color=#FF0000><</color> 3"},
      {R"({"MissFilter": {"compareModes": "MORE_THAN"}})", true, "No miss"},
      {R"({"ScoreFilter": {"score": 100000, "compareModes": "MORE_THAN"}})", true, "Score <color=#FF0000>></color> 100000"},
      {R"({"AccuracyFilter": {"accuracy": 96.43, "compareModes": "EQUALS"}})", true,
       "Accuracy <color=#FF0000>=</color> 96.43%"},
      {R"({"DifficultyModeFilter": {"difficultMode": "hard"}})", true, "Play in hard mode"},
      {R"({"DifficultyModeFilter": {"difficultMode": "normal"}})", false, "Play in normal mode"},
      {R"({"TopPercentFilter": {"rating": 9}})", false, "Get into 9% of top players"},
      {R"({"TopPercentFilter": {"rating": 9.5}})", true, "Get into 9.5% of top players"},
      {R"({"MaxTopPercentFilter": {}})", false, "Get into 1% of top players"},
      {R"({"LimitLaneFilter": {"limitLane": 2}})", true, "Only press on 2 lanes"},
      {R"({"GameModeFilter": {"gameMode": "StoryMode"}})", true, "Finish song in <color=#00FF00>Story</color> mode"},
      {R"({"PlayAtDayOfWeekFilter": {"dayOfWeek": "Friday", "fromHour": 18, "toHour": 20}})", true,
       "Playing from 18 to 20 on Friday"},
      {R"({"PlayAtDayOfWeekFilter": {"dayOfWeek": "Friday", "fromHour": 20.5, "toHour": 23}})", false,
       "Playing from 20.5 to 23 on Friday"},
      {R"({"PlayAtDayOfWeekFilter": {"dayOfWeek": "Saturday", "fromHour": 0, "toHour": 23}})", false,
       "Playing from 0 to 23 on Saturday"},
      {R"({"SongFilter": {"targetSpecificSong": true, "songId": "c"}})", true, "Play Cod song"},
      {R"({"SongFilter": {"songIndex": 2}})", true, "Play Cod song"},
      {R"({"SongFilter": {"songIndex": 3}})", false, "Play  song"},
      {R"({"WeekFilter": {"week": 1}})", true, "Play at 1st week"},
      {R"({"WeekFilter": {}})", false, "Play at 0th week"},
      {R"({"WeekFilter": {"weekId": "w1", "useWeekId": true}})", true, "Play at w1 week"},
      {R"({"VolatineCountableFilter": {"count": 1, "targets": [{"MissFilter": {"totalMiss": 9}}, {"GoodFilter": {"good": 9}}]}})",
       true, "Miss <color=#FF0000><</color> 9, Good <color=#FF0000><</color> 9 (1/1)"},
      {R"({"ActionEventFilter": {"eventId": "horn"}})", false, "Hit horn"}};
  for (const auto& [json, passes, description] : CASES) {
    SCOPED_TRACE(json);
    const auto filter = Read(json);
    EXPECT_EQ(filter->Match(SongResultCondition(play), "x"), passes);
    EXPECT_FALSE(filter->Match(LiveResultCondition(play), "x"));  // a running song's result may still change
    EXPECT_EQ(filter->Description("x"), description);
  }
}

// Checks what a goal shows during the song, and when it reports that it can no longer be reached.
TEST_F(FiltersTest, NumberFilterKnowsWhenItsLimitIsBroken) {
  const struct {
    const char* mode;
    int misses;
    bool passes, isBroken;
  } CASES[] = {{"LESS_THAN", 3, true, false}, {"LESS_THAN", 4, false, true}, {"EQUALS", 3, false, false},
               {"EQUALS", 4, true, false},    {"EQUALS", 5, false, true},    {"MORE_THAN", 4, false, false},
               {"MORE_THAN", 5, true, false}};
  for (const auto& [mode, misses, passes, isBroken] : CASES) {
    SCOPED_TRACE(fmt::format("{} {}", mode, misses));
    const auto filter =
        Read<NumberFilter>(fmt::format(R"({{"MissFilter": {{"totalMiss": 4, "compareModes": "{}"}}}})", mode));
    const auto play = Play("c", misses);
    EXPECT_EQ(filter->Passes(*play), passes);
    EXPECT_EQ(filter->IsBroke(*play), isBroken);
    EXPECT_EQ(filter->LiveUpdate(*play).starts_with("<color=#00FF00>Miss "), passes);
  }
  const auto play = Play();
  play->Accuracy = 96.4285f;
  const auto accuracy = Read<NumberFilter>(R"({"AccuracyFilter": {"accuracy": 90, "compareModes": "LESS_THAN"}})");
  EXPECT_EQ(accuracy->LiveUpdate(*play), "<color=#FF0000>Accuracy < 90%: 96.43%</color>");
  EXPECT_EQ(accuracy->EndUpdate(*play), "<color=#FF0000>Accuracy < 90: 96.43</color>");
  EXPECT_FALSE(accuracy->IsBroke(*play));
}

TEST_F(FiltersTest, OnlySavedCountersSurviveARestart) {
  for (const auto& [kind, afterRestart] :
       {std::pair("NoneVolatineCountableFilter", true), {"VolatineCountableFilter", false}}) {
    SCOPED_TRACE(kind);
    const auto json = fmt::format(R"({{"{}": {{"count": 3, "targets": [{{"MissFilter": {{"totalMiss": 1}}}}]}}}})", kind);
    const auto sing = [&](BaseAchievementFilter& filter, int misses) {
      return filter.Match(SongResultCondition(Play("c", misses)), kind);
    };
    const auto before = Read(json);
    EXPECT_FALSE(sing(*before, 0) || sing(*before, 5) || sing(*before, 0));
    EXPECT_EQ(before->Progress(kind).current, 2);
    EXPECT_EQ(sing(*Read(json), 0), afterRestart);
  }
}

// A story week is complete once the player has met the filter's conditions in each of its songs, in any number of tries.
TEST_F(FiltersTest, WeekIsCompleteOnceAllItsSongsHavePassed) {
  const auto any = StoryModeWeekFilter::Cleared(1);
  const auto clean = Read(
      R"({"StoryModeWeekFilter": {"weekFilter": {"WeekFilter": {"week": 1}}, "missFilter": {"MissFilter": {"totalMiss": 1}}}})");
  const struct {
    const char* song;
    int misses;
    bool any, clean;
  } RESULTS[] = {{"d", 0, false, false}, {"c", 3, false, false}, {"d", 0, true, false},
                 {"c", 0, false, false}, {"d", 2, true, false},  {"d", 0, true, true}};
  for (const auto& [song, misses, isAny, isClean] : RESULTS) {
    SCOPED_TRACE(fmt::format("{} {}", song, misses));
    const SongResultCondition sung(Play(song, misses));
    EXPECT_EQ(any->Match(sung, "any"), isAny);
    EXPECT_EQ(clean->Match(sung, "clean"), isClean);
  }
  const auto trial = Play("d"), freePlay = Play("d");
  trial->IsTryWeek = true;
  freePlay->SetGameMode(GameMode::FreePlay);
  EXPECT_FALSE(any->Match(SongResultCondition(trial), "any") || any->Match(SongResultCondition(freePlay), "any"));
}

// During an event, the session lists the event's songs. Filters for story songs must still work then, and must not match the
// event's songs.
TEST_F(FiltersTest, FindsSongsThatAreNotInTheCurrentList) {
  Session().listSong = {Session().GetSong("e")};
  const auto song = Read<SongFilter>(R"({"SongFilter": {"targetSpecificSong": true, "songId": "c"}})");
  EXPECT_EQ(song->ApplyKeywords("~singer~, ~week~ ~week~"), "S1, 1 1");
  Session().listSong.clear();
  EXPECT_FALSE(Read<SongFilter>(R"({"SongFilter": {}})")->Passes(*Play("c")));
  EXPECT_EQ(Read<WeekFilter>(R"({"WeekFilter": {"week": 7}})")->Week(), 2);
  EXPECT_EQ(Read<WeekFilter>(R"({"WeekFilter": {"weekId": "none", "useWeekId": true}})")->ApplyKeywords("[~singer~]"), "[]");
}

}  // namespace
