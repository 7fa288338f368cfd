#include "hud/HealthBar.h"

#include "TestSong.h"
#include "gameplay/GameController.h"
#include "stage/MapData.h"
#include "state/ActiveBoosts.h"

namespace {

TEST(HealthBar, HealthStaysInRangeAndRaisesOnDieAtZero) {
  struct Case {
    const char* what;
    float health;
    std::function<void(HealthBar&)> change;
    float result;
    int deaths;
  };
  const Case CASES[] = {{"a hit", 15, [](HealthBar& bar) { bar.Increase(1); }, 16, 0},
                        {"a hit at full health", 30, [](HealthBar& bar) { bar.Increase(1); }, 30, 0},
                        {"a miss", 15, [](HealthBar& bar) { bar.Decrease(1); }, 13, 0},
                        {"the last miss", 1, [](HealthBar& bar) { bar.Decrease(1); }, 0, 1},
                        {"a miss without health", 0, [](HealthBar& bar) { bar.Decrease(1); }, 0, 1},
                        {"damage stops at the minimum", 6, [](HealthBar& bar) { bar.Decrease(1, 5); }, 5, 0},
                        {"damage below the minimum", 3, [](HealthBar& bar) { bar.Decrease(1, 5); }, 3, 0},
                        {"a negative value", 9, [](HealthBar& bar) { bar.SetPlayerHealth(-4); }, 0, 0},
                        {"a refill", 9, [](HealthBar& bar) { bar.RefillFull(); }, 30, 0}};
  for (const Case& change : CASES) {
    CharacterTestHealthBar bar;
    int deaths = 0;
    bar.onDie.Add(&bar, [&deaths] { ++deaths; });
    bar.MAX_HEALTH = 30;
    bar.currentHealth = change.health;
    change.change(bar);
    EXPECT_EQ(bar.currentHealth, change.result) << change.what;
    EXPECT_EQ(deaths, change.deaths) << change.what;
  }
}

TEST(HealthBar, StartsHalfFullWithMaximumOfStageAndBoost) {
  CharacterTestHealthBar bar;
  MapData map;
  bar.Reset(map);
  EXPECT_EQ(bar.MAX_HEALTH, 30);
  map.maxHealth = 50;
  ActiveBoosts::isHealthActive = true;
  bar.Reset(map);
  ActiveBoosts::Reset();
  EXPECT_EQ(bar.MAX_HEALTH, 100);
  EXPECT_EQ(bar.currentHealth, 50);
}

struct HealthBarTest : SongTest {
  std::string Faces(float health) {
    HealthBar& bar = *HealthBar::ins;
    bar.SetPlayerHealth(health);
    return bar.opIcon->sprite->name + " " + bar.myIcon->sprite->name;
  }
};

TEST_F(HealthBarTest, LosingSingerGetsSadIcon) {
  EXPECT_EQ(Faces(7.5f), "chars/gull/icon chars/otter/icon-die");
  EXPECT_EQ(Faces(7.6f), "chars/gull/icon chars/otter/icon");
  EXPECT_EQ(Faces(22.4f), "chars/gull/icon chars/otter/icon");
  EXPECT_EQ(Faces(22.5f), "chars/gull/icon-die chars/otter/icon");
  Wait(0.6);
  EXPECT_FLOAT_EQ(HealthBar::ins->iconSlider->value, 0.75f);
  EXPECT_FLOAT_EQ(HealthBar::ins->fillImage->amount, 0.25f);
  EXPECT_EQ(HealthBar::ins->txtHealth->text, "22.5");
}

TEST_F(HealthBarTest, IconsDoNotTiltDuringCountIn) {
  const SceneObject& faces = *HealthBar::ins->myIcon->Object().Parent();
  while (!GameController::THIS->isPlaying()) {
    Wait(0.1);
    EXPECT_NEAR(faces.rotation.z, 0, 0.01);
  }
}

}  // namespace
