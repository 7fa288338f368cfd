#include "AchievementFixture.h"
#include "achievements/ChallengeAchievement.h"
#include "tuning/FeatureToggle.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class AchievementsTest : public AchievementTest {
 protected:
  AchievementsTest() {
    for (const auto& [toggle, name, key] : ENUM_NAMES<FeatureToggle>) game->preferences.SetText(std::string(key), "0");
  }

  // Writes achievements into a collection file and loads it. Each achievement is given as {kind, id, filters in JSON}.
  const AchievementCollection& Collect(const std::string& name,
                                       const std::vector<std::array<std::string, 3>>& achievements) {
    std::string list;
    for (const auto& [kind, id, filters] : achievements)
      list += fmt::format(R"({}{{"{}": {{"id": "{}", "filters": [{}]}}}})", list.empty() ? "" : ",", kind, id, filters);
    WriteContent("resources/" + name + ".asset.json", R"({"AchievementCollection": {"allAchievements": [)" + list + "]}}");
    return *game->resources.Load<AchievementCollection>(name);
  }
  static std::vector<std::string> Ids(const AchievementCollection::Achievements& achievements) {
    std::vector<std::string> ids;
    for (const auto& achievement : achievements) ids.push_back(achievement->id);
    return ids;
  }
};

TEST_F(AchievementsTest, EachKindReactsOnlyToItsActivities) {
  auto& horn = game->resources.Make<ActionEvent>();
  const auto sung = std::make_shared<FinishedGameActivity>(Play()),
             lesson = std::make_shared<FinishedGameActivity>(Play("tutorial"));
  const auto lost = std::make_shared<GameOverActivity>(Play("tutorial"));
  const auto event = std::make_shared<ActionEventActivity>(horn);
  const struct {
    const char* kind;
    std::vector<std::shared_ptr<IGameActivity>> matches, ignores;
  } CASES[] = {{"GeneralAchievement", {sung, event}, {lesson, lost}},
               {"HiddenAchievement", {sung}, {lesson, lost, event}},
               {"LostGameAchievement", {lost}, {sung, lesson, event}}};
  for (const auto& [kind, matches, ignores] : CASES) {
    SCOPED_TRACE(kind);
    const auto achievement = Read<BaseAchievement>(fmt::format(R"({{"{0}": {{"id": "{0}"}}}})", kind));
    for (const auto& activity : ignores) EXPECT_FALSE(achievement->Match(*activity));
    EXPECT_FALSE(achievement->Collected());
    for (const auto& activity : matches) EXPECT_TRUE(achievement->Match(*activity));
    EXPECT_TRUE(achievement->Collected());
  }
}

// Every achievement is checked once for each song. If one throws an exception, the others are still checked and counted.
TEST_F(AchievementsTest, FailingAchievementDoesNotStopTheOthers) {
  struct Broken : BaseAchievementFilter {
    bool Match(const IAchievementCondition&, const std::string&) override { throw std::runtime_error("out of ink"); }
    std::string Description(const std::string&) const override { return ""; }
  };
  const std::string count = R"({"NoneVolatineCountableFilter": {"count": 2, "targets": [{"ScoreFilter": {"score": 1}}]}})";
  auto& all =
      const_cast<AchievementCollection&>(Collect("all", {{"GeneralAchievement", "first", ""},
                                                         {"GeneralAchievement", "broken", ""},
                                                         {"GeneralAchievement", "late", R"({"MissFilter": {}},)" + count},
                                                         {"HiddenAchievement", "second", count}}));
  all.allAchievements[1]->filters = {std::make_shared<Broken>()};
  EXPECT_THAT(Ids(all.Match(Sung())), ElementsAre("first"));
  EXPECT_THAT(Ids(all.Match(Sung())), ElementsAre("second"));
  EXPECT_THAT(TakeErrors(), testing::Each(HasSubstr("broken: out of ink")));
  EXPECT_EQ(Store().GetCount("late"), 2);
  EXPECT_THAT(Ids(all.UncollectedAchievements()), ElementsAre("broken", "late"));
}

// When the story unlocks a game mode, this is announced like an achievement, unless a remote value has switched the mode
// off.
TEST_F(AchievementsTest, UnlockedModesAreAnnouncedUnlessSwitchedOff) {
  const auto& none = Collect("none", {});
  EXPECT_TRUE(none.AllAchievements().empty());
  game->preferences.Delete("OCHALLEGE");
  EXPECT_TRUE(none.Match(Sung("a")).empty());
  const auto announced = none.Match(Sung("b"));
  ASSERT_THAT(Ids(announced), ElementsAre("ChallengeAchievement"));
  EXPECT_EQ(announced.front()->Content(), "You unlock Challenge mode! Let's enjoy!");
}

// A mistake in an achievement's data is logged in one line, which says where it is. Only this achievement is ignored.
TEST_F(AchievementsTest, WrongAchievementIsLoggedAndIgnored) {
  const std::string count = R"({"NoneVolatineCountableFilter": {"count": 1, "targets": [{"ScoreFilter": {}}]}})";
  const struct {
    std::array<std::string, 3> achievement;
    const char* line;
  } CASES[] = {{{"GeneralAchievement", "x", R"({"MisFilter": {}})"},
                "GeneralAchievement x.filters.MisFilter: there is no kind \"MisFilter\""},
               {{"GeneralAchievement", "x", R"({"HealthBar": {}})"}, "there is no kind \"HealthBar\""},
               {{"GeneralAchievement", "x", R"({"HiddenAchievement": {"id": "y"}})"}, "this is no BaseAchievementFilter"},
               {{"GeneralAchievement", "", ""}, "an achievement needs an id"},
               {{"GeneralAchievement", "good", ""}, "there are two achievements with the id \"good\""},
               {{"GeneralAchievement", "SkipballModeAchievement", ""}, "there are two achievements"},
               {{"GeneralAchievement", "x", count + "," + count}, "it has two counters that would share one saved count"},
               {{"GeneralAchievement", "x", R"({"VolatineCountableFilter": {}})"}, "a counter needs at least one target"},
               {{"GeneralAchievement", "x", R"({"VolatineCountableFilter": {"targets": [)" + count + "]}}"},
                "the target of a counter can't be a counter"},
               {{"GeneralAchievement", "x", R"({"StoryModeWeekFilter": {}})"}, "it needs a weekFilter and a missFilter"},
               {{"ChallengeAchievement", "x", ""}, "a goal needs a songFilter"}};
  int file = 0;
  for (const auto& [achievement, line] : CASES) {
    SCOPED_TRACE(line);
    const auto& all = Collect("c" + std::to_string(++file), {{"GeneralAchievement", "good", ""}, achievement});
    EXPECT_THAT(Ids(all.allAchievements), ElementsAre("good"));
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(line)));
  }
  Collect("song", {{"GeneralAchievement", "x", R"({"SongFilter": {"songId": "a"}})"}});
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("songId is only used if")));
}

// --- goals of challenges ---------------------------------------------------------------------------------------------

class GoalsTest : public AchievementsTest {
 protected:
  std::shared_ptr<ChallengeAchievement> goal =
      Read<ChallengeAchievement>(R"({"ChallengeAchievement": {"id": "g", "title": "~singer~",
      "songFilter": {"SongFilter": {"targetSpecificSong": true, "songId": "c"}}, "filters": [
        {"MissFilter": {"totalMiss": 2}}, {"DifficultyModeFilter": {}}, {"ScoreFilter": {"score": 9}},
        {"NoneVolatineCountableFilter": {"count": 1, "targets": [{"MissFilter": {"totalMiss": 9}}]}}]}})");
};

// A goal is checked once to save it, and once more to show the result. The second check must give the same answer without
// counting the song again.
TEST_F(GoalsTest, SecondCheckOfASongDoesNotCountItAgain) {
  const FinishedGameActivity sung = Sung();
  EXPECT_TRUE(goal->Match(sung) && goal->Match(sung));
  EXPECT_EQ(Store().GetCount("g"), 1);
  EXPECT_FALSE(goal->Match(Sung()));
  EXPECT_FALSE(goal->Match(GameOverActivity(Play())));
}

TEST_F(GoalsTest, DescriptionsShowTheResultSoFar) {
  EXPECT_EQ(goal->Title(), "S1");
  EXPECT_EQ(goal->SongId(), "c");
  EXPECT_EQ(goal->LiveUpdate(*Play()), "<color=#00FF00>Miss < 2: 0</color>\n<color=#00FF00>Score < 9: 0</color>");
  EXPECT_EQ(goal->EndUpdate(*Play("c", 2)), "- <color=#FF0000>Miss < 2: 2</color>\n- <color=#00FF00>Score < 9: 0</color>");
  EXPECT_TRUE(goal->IsBroke(*Play("c", 2)) && !goal->IsBroke(*Play("c", 1)));
  EXPECT_THAT(goal->Description(), HasSubstr("\nPlay in easy mode\n"));
}

TEST_F(GoalsTest, PassingBySingingReplacesPassingByAd) {
  goal->MarkGotOverByAds("pier");
  EXPECT_TRUE(goal->IsGotOver("pier") && goal->IsGotOverByAds("pier") && !goal->IsGotOver("market"));
  goal->MarkGotOver("pier");
  EXPECT_TRUE(goal->IsGotOver("pier") && !goal->IsGotOverByAds("pier"));
}

}  // namespace
