#include "challenges/ChallengeController.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "core/StringUtils.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "engine/ui/Element.h"
#include "scenes/OnLaunch.h"
#include "state/PlayerStats.h"
#include "state/stores/LocalRepositories.h"

using testing::ElementsAre;
using testing::HasSubstr;
using testing::Pair;

namespace {

std::shared_ptr<ChallengeRoadMap> Read(const std::string& json) {
  Reader reader("chart");
  std::shared_ptr<ChallengeRoadMap> chart;
  Value<std::shared_ptr<ChallengeRoadMap>>::Read(Json::Parse(json), chart, reader);
  return chart;
}

// Returns the JSON of a map of challenges, which are called harbours. In "a:b,c b", harbour a leads to b and c. Each harbour
// has one goal.
std::string MapJson(const std::string& harbours, const std::string& start = "a") {
  std::string list;
  for (const std::string& harbour : StringUtils::Split(harbours, ' ')) {
    std::string next;
    for (const std::string& id : StringUtils::Split(harbour.substr(std::min(harbour.size(), size_t{2})), ','))
      if (!id.empty()) next += (next.empty() ? "\"" : ",\"") + id + "\"";
    list += fmt::format(R"({}{{"GeneralChallenge": {{"id": "{}", "nextChallenges": [{}], "challengeAchievements": [
        {{"ChallengeAchievement": {{"id": "g", "songFilter": {{"SongFilter": {{}}}}}}}}]}}}})",
                        list.empty() ? "" : ",", harbour.front(), next);
  }
  return fmt::format(R"({{"ChallengeRoadMap": {{"start": "{}", "challenges": [{}]}}}})", start, list);
}

class ChartTest : public TestGame {
 protected:
  ChartTest() : TestGame(true) {
    OnLaunch(*game);
    game->scenes.Load("Challenge");
    Frames(3);
  }
  static ChallengeStore& Store() { return LocalRepositories::Instance().GetChallengeStore(); }

  // Describes the tree of harbours as text. At a fork, "<" marks the leftmost harbour, ">" the rightmost, and "-" those
  // between them. "!" marks a locked harbour.
  static std::string Describe(const SceneObject& parent) {
    std::string text;
    for (const auto& child : parent.Children()) {
      if (child->IsBeingDestroyed()) continue;
      if (child->name == "Rock") text += "[" + Describe(*child) + "]";
      const auto* harbour = child->Get<ChallengeItemController>();
      if (!harbour) continue;
      const bool isLeftLinked = harbour->left->color.a == 1, isRightLinked = harbour->right->color.a == 1;
      text += isLeftLinked && isRightLinked ? "-" : isRightLinked ? "<" : isLeftLinked ? ">" : "";
      text += harbour->challenge->id + (harbour->lockObject->IsActiveSelf() ? "!" : "") + Describe(*child);
    }
    return text;
  }

  std::string Draw(const std::string& harbours) {
    auto& screen = *game->world.Find<ChallengeController>();
    charts.push_back(Read(MapJson(harbours)));
    screen.challengeRoadMap = charts.back().get();
    for (const auto& challenge : charts.back()->challenges)
      if (SceneObject& lands = *screen.seaChart->lands; !lands.Child(challenge->id))
        lands.AddChild(challenge->id).AddChild("Fork");
    screen.Show();
    screen.Show();
    return Describe(*screen.rootContainer);
  }

 private:
  std::vector<std::shared_ptr<ChallengeRoadMap>> charts;
};

TEST_F(ChartTest, PassedGoalOpensTheNextChallenges) {
  const struct {
    const char *harbours, *passed, *shown;
  } CASES[] = {{"a", "", "a"},
               {"a:b b:c c", "", "ab!c!"},
               {"a:b b:c c", "a", "abc!"},
               {"a:b b:c c", "b", "abc"},
               {"a:b,c,d b:e c d e", "a", "a[<be!-c>d]"},
               {"a:b,c b:d c:d d", "ab", "a[<bd!>cd!]"}};
  for (const auto& [harbours, passed, shown] : CASES) {
    for (const char* id : {"a", "b", "c"}) Store().Set("ChallengeStorage_GetOver_" + std::string(id) + "_g", 0);
    for (const char id : std::string(passed)) Store().SetGotOver(std::string(1, id), "g");
    EXPECT_EQ(Draw(harbours), shown) << harbours << ", passed: " << passed;
  }
}

TEST_F(ChartTest, WrongLinkIsLoggedAndLeftOut) {
  const struct {
    const char *harbours, *line, *shown;
  } CASES[] = {{"a:x,b b", "a leads to \"x\", which doesn't exist", "ab!"},
               {"a:b b:c c:a", "c leads to \"a\", which leads back to it", "ab!c!"},
               {"a:a", "a leads to \"a\", which leads back to it", "a"},
               {"a:b b b:a", "there are two challenges with the id \"b\"", "ab!"},
               {"a b:c c", "no challenge leads to \"b\"", "a"},
               {"a:x b:c c", "a leads to \"x\", which doesn't exist", "a"},
               {"a _", "a challenge needs an id without \"_\"", "a"}};
  for (const auto& [harbours, line, shown] : CASES) {
    EXPECT_EQ(Draw(harbours), shown);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr(line)));
  }
  EXPECT_EQ(Read(MapJson("a", "z")), nullptr);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("the first challenge, \"z\", doesn't exist")));
}

// On the game's own map, every goal must lie on the paper. It must not overlap another goal or the dotted lines between
// harbours.
TEST_F(ChartTest, GoalsOnTheMapDoNotOverlap) {
  auto& screen = *game->world.Find<ChallengeController>();
  for (const auto& challenge : screen.challengeRoadMap->challenges)
    Store().SetGotOver(challenge->id, challenge->challengeAchievements.front()->id);
  screen.Show();
  Frames(3);
  const SceneObject& paper = *screen.seaChart->window->content->Child("Paper");
  const auto overlap = [](const SceneObject& a, const SceneObject& b) {
    const glm::vec4 shared = Overlap(ScreenRect(a), ScreenRect(b));
    return shared.x < shared.z && shared.y < shared.w;
  };
  const auto goals = screen.rootContainer->AllBelow<ChallengeAchievementItemController>();
  size_t written = 0;
  for (const auto& challenge : screen.challengeRoadMap->challenges) written += challenge->challengeAchievements.size();
  ASSERT_EQ(goals.size(), written);
  for (const auto* goal : goals) {
    EXPECT_EQ(Overlap(ScreenRect(goal->Object()), ScreenRect(paper)), ScreenRect(goal->Object())) << goal->txtTitle->text;
    for (const auto* other : goals)
      EXPECT_TRUE(goal == other || !overlap(goal->Object(), other->Object())) << goal->txtTitle->text;
    for (const Image* picture : screen.rootContainer->AllBelow<Image>())
      if (picture->Object().name == "Dot") EXPECT_FALSE(overlap(goal->Object(), picture->Object())) << goal->txtTitle->text;
  }
}

// A player who has watched an advertisement to play a song must not see another one before it, even if the song takes long
// to load.
TEST_F(ChartTest, NoSecondAdBeforeASongThatAnAdHasPaidFor) {
  for (const bool isPassedByAd : {false, true}) {
    Restart();
    auto& ads = dynamic_cast<FakeAds&>(*game->platform.ads);
    ads.mode = FakeAds::Mode::ALL_KINDS;
    OnLaunch(*game);
    PlayerStats::SetNumberTimePlayGame(9);
    game->scenes.Load("Challenge");
    Frames(3);
    const auto& screen = *game->world.Find<ChallengeController>();
    const BaseChallenge& pier = screen.challengeRoadMap->StartChallenge();
    if (isPassedByAd) pier.challengeAchievements.front()->MarkGotOverByAds(pier.id);
    screen.challengeAchievementDetail->OnPlayButtonClicked();
    Frames(10);
    game->clock.real += 100;
    Wait(3);
    EXPECT_EQ(game->scenes.Name(), "GameChallenge");
    const AdKind expected = isPassedByAd ? AdKind::REWARDED : AdKind::INTERSTITIAL;
    std::erase_if(ads.shown, [](const auto& ad) { return ad.first == AdKind::BANNER; });
    EXPECT_THAT(ads.shown, ElementsAre(Pair(expected, testing::_)));
  }
}

}  // namespace
