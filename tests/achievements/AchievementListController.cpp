#include "achievements/AchievementListController.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "scenes/OnLaunch.h"
#include "state/stores/LocalRepositories.h"

using testing::ElementsAre;

namespace {

struct PassportTest : TestGame {
  PassportTest() : TestGame(true) { OnLaunch(*game); }
};

TEST_F(PassportTest, ListStartsWithCollectedAchievements) {
  auto& all = game->resources.Make<AchievementCollection>();
  for (const char* title : {"a", "B", "c", "D"}) {
    auto achievement = std::make_shared<GeneralAchievement>();
    achievement->id = achievement->title = title;
    all.allAchievements.push_back(achievement);
  }
  auto secret = std::make_shared<HiddenAchievement>();
  secret->id = secret->title = "secret";
  all.allAchievements.push_back(secret);
  for (const char* id : {"B", "D"}) LocalRepositories::Instance().GetAchievementStore().SetCollected(id);

  SceneObject& screen = *Build(R"({"Canvas": {}, "children": [{"use": "templates/passport"}]})").Children().front();
  auto& list = *screen.GetBelow<AchievementListController>(SceneObject::Search::ALL);
  list.achievementCollection = all;
  const auto open = [&] {
    screen.Need<AchievementCenterController>().ShowAchievementList();
    Frames(1);
    std::vector<std::string> titles;
    for (const auto* row : list.Object().AllBelow<AchievementItemController>()) titles.push_back(row->txtTitle->text);
    return titles;
  };
  EXPECT_THAT(open(), ElementsAre("B", "D", "a", "c"));
  screen.Hide();
  LocalRepositories::Instance().GetAchievementStore().SetCollected("secret");
  EXPECT_THAT(open(), ElementsAre("B", "D", "secret", "a", "c"));
  EXPECT_EQ(list.txtCollected->text, "3 of 5");
}

}  // namespace
