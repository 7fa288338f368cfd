#include "AchievementFixture.h"
#include "achievements/ChallengeAchievement.h"
#include "tuning/FeatureToggle.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class Achievements : public AchievementTest {
 protected:
  Achievements() {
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

TEST_F(Achievements, EachKindHearsOfItsOwn) {
  auto& horn = game->resources.Make<ActionEvent>();
  const auto sung = std::make_shared<FinishedGameActivity>(Play()),
             lesson = std::make_shared<FinishedGameActivity>(Play("tutorial"));
  const auto lost = std::make_shared<GameOverActivity>(Play("tutorial"));
  const auto event = std::make_shared<ActionEventActivity>(horn);
  const struct {
    const char* kind;
    std::vector<std::shared_ptr<IGameActivity>> hears, ignores;
  } CASES[] = {{"GeneralAchievement", {sung, event}, {lesson, lost}},
               {"HiddenAchievement", {sung}, {lesson, lost, event}},
               {"LostGameAchievement", {lost}, {sung, lesson, event}}};
  for (const auto& [kind, hears, ignores] : CASES) {
    SCOPED_TRACE(kind);
    const auto achievement = Read<BaseAchievement>(fmt::format(R"({{"{0}": {{"id": "{0}"}}}})", kind));
    for (const auto& activity : ignores) EXPECT_FALSE(achievement->Match(*activity));
    EXPECT_FALSE(achievement->Collected());
    for (const auto& activity : hears) EXPECT_TRUE(achievement->Match(*activity));
    EXPECT_TRUE(achievement->Collected());
  }
}

// Every achievement is checked once for each song. If one throws an exception, the others are still checked and counted.
TEST_F(Achievements, AllAreJudgedAndWhatIsAchievedIsSaved) {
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
TEST_F(Achievements, AnnounceTheModesThatTheStoryOpens) {
  const auto& none = Collect("none", {});
  EXPECT_TRUE(none.AllAchievements().empty());
  game->preferences.Delete("OCHALLEGE");
  EXPECT_TRUE(none.Match(Sung("a")).empty());
  const auto announced = none.Match(Sung("b"));
  ASSERT_THAT(Ids(announced), ElementsAre("ChallengeAchievement"));
  EXPECT_EQ(announced.front()->Content(), "You unlock Challenge mode! Let's enjoy!");
}

// A mistake in the data of an achievement gives one log line that says where it is. Only this achievement is ignored.
TEST_F(Achievements, AMistakeIsOneClearLine) {
  const std::string count = R"({"NoneVolatineCountableFilter": {"count": 1, "targets": [{"ScoreFilter": {}}]}})";
  const struct {
    std::array<std::string, 3> achievement;
    const char* line;
  } CASES[] = {{{"GeneralAchievement", "x", R"({"MisFilter": {}})"},
                "GeneralAchievement x.filters.MisFilter: there is no kind \"MisFilter\""},
               {{"GeneralAchievement", "x", R"({"HealthBar": {}})"}, "there is no kind \"HealthBar\""},
               {{"GeneralAchievement", "x", R"({"HiddenAchievement": {"id": "y"}})"}, "this is no BaseAchievementFilter"},
               {{"GeneralAchievement", "", ""}, "it needs an id"},
               {{"GeneralAchievement", "good", ""}, "there are two achievements \"good\""},
               {{"GeneralAchievement", "SkipballModeAchievement", ""}, "there are two achievements"},
               {{"GeneralAchievement", "x", count + "," + count}, "its two counters would share one count"},
               {{"GeneralAchievement", "x", R"({"VolatineCountableFilter": {}})"}, "without targets it never counts"},
               {{"GeneralAchievement", "x", R"({"VolatineCountableFilter": {"targets": [)" + count + "]}}"},
                "its targets can't count as well"},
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
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("a songId counts only beside")));
}

// --- goals of challenges ---------------------------------------------------------------------------------------------

class Goals : public Achievements {
 protected:
  std::shared_ptr<ChallengeAchievement> goal =
      Read<ChallengeAchievement>(R"({"ChallengeAchievement": {"id": "g", "title": "~singer~",
      "songFilter": {"SongFilter": {"targetSpecificSong": true, "songId": "c"}}, "filters": [
        {"MissFilter": {"totalMiss": 2}}, {"DifficultyModeFilter": {}}, {"ScoreFilter": {"score": 9}},
        {"NoneVolatineCountableFilter": {"count": 1, "targets": [{"MissFilter": {"totalMiss": 9}}]}}]}})");
};

// Each result is checked twice: once to save it and once to show it. Both checks must give the same answer.
TEST_F(Goals, AreJudgedOnceForEachSong) {
  const FinishedGameActivity sung = Sung();
  EXPECT_TRUE(goal->Match(sung) && goal->Match(sung));
  EXPECT_EQ(Store().GetCount("g"), 1);
  EXPECT_FALSE(goal->Match(Sung()));
  EXPECT_FALSE(goal->Match(GameOverActivity(Play())));
}

TEST_F(Goals, TellHowTheSongGoes) {
  EXPECT_EQ(goal->Title(), "S1");
  EXPECT_EQ(goal->SongId(), "c");
  EXPECT_EQ(goal->LiveUpdate(*Play()), "<color=#00FF00>Miss < 2: 0</color>\n<color=#00FF00>Score < 9: 0</color>");
  EXPECT_EQ(goal->EndUpdate(*Play("c", 2)), "- <color=#FF0000>Miss < 2: 2</color>\n- <color=#00FF00>Score < 9: 0</color>");
  EXPECT_TRUE(goal->IsBroke(*Play("c", 2)) && !goal->IsBroke(*Play("c", 1)));
  EXPECT_THAT(goal->Description(), HasSubstr("\nPlay in easy mode\n"));
}

TEST_F(Goals, ArePassedForEachChallengeAndRatherBySinging) {
  goal->MarkGotOverByAds("pier");
  EXPECT_TRUE(goal->IsGotOver("pier") && goal->IsGotOverByAds("pier") && !goal->IsGotOver("market"));
  goal->MarkGotOver("pier");
  EXPECT_TRUE(goal->IsGotOver("pier") && !goal->IsGotOverByAds("pier"));
}

}  // namespace
