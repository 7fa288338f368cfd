#include "modes/ballhop/GameTheme.h"

#include "BallhopFixture.h"
#include "modes/ballhop/Pool.h"

namespace {

using GameThemeTest = BallhopFixture;

TEST_F(GameThemeTest, EachRunHasAnotherTheme) {
  Hop("6 0");
  GameTheme& theme = *SkipballGameManager::ins->gameTheme;
  for (int i = 0, before = 0; i < 30; ++i, before = theme.themeIndex) {
    if (i > 0) theme.RandomTheme();
    EXPECT_NE(theme.themeIndex, before) << "the theme must change each time, also for the first song";
  }
  theme.SetTheme(3);
  Wait(2.1);
  EXPECT_EQ(theme.light->Get("_FarLight"), theme.hours[3]->Get("_FarLight"));
  EXPECT_THROW(theme.SetTheme(4), std::out_of_range);
  EXPECT_EQ(theme.themeIndex, 3);
}

TEST_F(GameThemeTest, PoolGrowsAndReusesOldestItemFirst) {
  SceneObject& object =
      Build(R"({"name": "Rings", "Pool": {"startAmount": 2, "itemTemplate": "templates/moon-road/buoy"}})");
  auto& pool = object.Need<Pool>();
  SceneObject &a = pool.GetItem(), &b = pool.GetItem(), &c = pool.GetItem();
  EXPECT_EQ(object.Children().size(), 3);
  pool.ReturnItem(b, false), pool.ReturnItem(a, false), pool.ReturnItem(c);
  EXPECT_FALSE(b.IsActive());
  EXPECT_EQ(&pool.GetItem(), &b);
  EXPECT_TRUE(b.IsActive());
  EXPECT_EQ(&pool.GetItem(), &a);
}

}  // namespace
