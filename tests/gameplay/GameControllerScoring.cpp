#include "GameFixture.h"
#include "engine/motion/Animator.h"

namespace {

class ScoringTest : public GameFixture {
 protected:
  static float Health() { return HealthBar::ins->currentHealth; }
  void Hit(double time, int lane) {
    PlayTo(time);
    Tap(lane);
  }
};

TEST_F(ScoringTest, HitsRaiseHealthAndComboAndMissesLowerThem) {
  Play("0.5 0, 1 1, 1.5 2, 2 3, 2.5 0 0.8, 9 0");
  EXPECT_EQ(Health(), 15);
  Hit(0.5, 0), Hit(1, 1), Hit(1.5, 2);
  EXPECT_EQ(Health(), 18);
  EXPECT_EQ(Tally::ins->combo, 3);
  EXPECT_EQ(Tally::ins->score, 5 + 6 + 7);  // each hit in a row is worth more than the last
  PlayTo(2.45);                             // one note has been missed
  EXPECT_EQ(Health(), 16);
  EXPECT_EQ(Tally::ins->combo, 0);
  PlayTo(3.8);  // a long note has been missed, too, and costs twice as much health
  EXPECT_EQ(Health(), 12);
  EXPECT_EQ(Tally::ins->missCount, 2);
  EXPECT_EQ(Tally::ins->GetAccuracy(), 60);
}

TEST_F(ScoringTest, NoteScoreDependsOnTimingHoldAndDifficulty) {
  const struct {
    const char* chart;
    double late, held;  // seconds
    Difficulty difficulty;
    bool* boost;
    float score, healed;
  } CASES[] = {
      {"1 2", 0, 0, Difficulty::easy, nullptr, 4, 1},
      {"1 2", 0.09, 0, Difficulty::easy, nullptr, 3, 1},
      {"1 2", 0.122, 0, Difficulty::easy, nullptr, 2, 1},
      {"1 2", 0.3, 0, Difficulty::easy, nullptr, 1, 1},
      {"1 2", 0, 0, Difficulty::hard, nullptr, 6, 1},
      {"1 2", 0, 0, Difficulty::hard, &ActiveBoosts::isSpeedUpActive, 12, 1},
      {"1 2", 0, 0, Difficulty::hard, &ActiveBoosts::isSpeedDownActive, 4, 1},
      {"1 2 3", 0, 0.1, Difficulty::easy, nullptr, 1 + 3, 1},
      {"1 2 3", 0, 0.75, Difficulty::easy, nullptr, 3 + 3, 2},
      {"1 2 3", 0, 1.2, Difficulty::easy, nullptr, 5 + 3, 3},
  };
  for (const auto& [chart, late, held, difficulty, boost, score, healed] : CASES) {
    SCOPED_TRACE(fmt::format("{} at {} for {}", chart, late, held));
    TestedSong().speedMultipleEasy = TestedSong().speedMultipleHard = 1;
    Session().gameDifficultMode = difficulty;
    ActiveBoosts::Reset();
    if (boost) *boost = true;
    Play(chart);
    const float before = Health();
    PlayTo(1 + late - 1 / 60.0);
    Press(2), Frames(2);
    PlayTo(1 + late + held);
    Lift(2), Frames(2);
    EXPECT_EQ(Tally::ins->score, score);
    EXPECT_EQ(Health(), before + healed);
  }
}

TEST_F(ScoringTest, OpponentNotesCanCostHealthDownToLimit) {
  Play("0.5 0 op, 1 1 op, 1.5 2 op, 9 0");
  MapData::ins->enemyDamage = 2.5f;
  MapData::ins->minHPRemainWhenEnemyDamage = 3;
  PlayTo(0.6);
  EXPECT_EQ(Health(), 10);
  PlayTo(1.6);
  EXPECT_EQ(Health(), 3);
  EXPECT_EQ(Tally::ins->score + Tally::ins->missCount + Tally::ins->combo, 0);
}

// A stage can show the player's health with an animation of its own. The stage chooses whether the animation follows gains
// of health, losses, or both. Here it only follows gains.
TEST_F(ScoringTest, HealthBarAnimationCanIgnoreLosses) {
  Play("1 2");
  const Ref<Animator> shown = Build(R"({"Animator": {"controller": "notes/tap-area"}, "HealthBarAnimation":
      {"animator": ".", "animationName": "Beat", "runWhenDescrease": false, "isReverse": true},
      "children": [{"name": "Line"}]})")
                                  .Get<Animator>();
  const auto settle = [] { CompleteTweens(HealthBar::ins->iconSlider->Object()); };
  settle(), Frames(2);
  EXPECT_NEAR(shown->StateProgress(), 0.5f, 0.001);
  HealthBar::ins->Increase(9), settle(), Frames(2);
  EXPECT_NEAR(shown->StateProgress(), 0.2f, 0.001);
  HealthBar::ins->Decrease(5), settle(), Frames(2);
  EXPECT_NEAR(shown->StateProgress(), 0.2f, 0.001);
}

}  // namespace
