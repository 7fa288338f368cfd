#include "engine/draw/Screen.h"
#include "engine/ui/Element.h"
#include "gameplay/GameFixture.h"
#include "gameplay/stagecraft/AnimationTool.h"
#include "hud/GameUI.h"
#include "luckyitems/LuckyItemController.h"
#include "luckyitems/LuckyStarItem.h"

namespace {

class LuckyItemsTest : public GameFixture {
 protected:
  static LuckyItems& Items() { return dynamic_cast<LuckyItems&>(*LuckyItemManager::ins); }
  LuckyStarItem& Starfish() {
    while (!Items().GenerateLuckyItem(LuckyItemType::LuckyStar)) continue;
    return *game->world.Find<LuckyStarItem>();
  }
  // Touches the item where it can be caught: in its lane, on the hit line.
  static bool Catch(const LuckyItem& item) {
    return Items().HandleTouch(item.Object().WorldPosition().x, NoteTimeline::ins->boards.front()->LineY(), 0, false);
  }
};

TEST_F(LuckyItemsTest, CaughtStarfishHelpsForAWhile) {
  Play("9 0");
  LuckyStarItem& starfish = Starfish();
  Wait(1);
  EXPECT_FALSE(Catch(starfish));  // the starfish is still above the line
  GameUI::ins->onPause.Raise();
  const float height = starfish.Object().WorldPosition().y;
  Wait(0.5);
  EXPECT_EQ(starfish.Object().WorldPosition().y, height);
  GameUI::ins->onResume.Raise();
  Wait(5);
  ASSERT_TRUE(starfish.IsStarted());
  EXPECT_TRUE(Catch(starfish));
  EXPECT_FALSE(Catch(starfish));
  Wait(1);

  const float health = HealthBar::ins->currentHealth;
  Build(R"({"name": "Prop", "AnimationTool": {}})").Need<AnimationTool>().ChangeMainPlayerHealth(-5);
  EXPECT_EQ(HealthBar::ins->currentHealth, health);
  EXPECT_EQ(Items().GetScoreBoost(), 1.5f);
  game->screen.Resize(768, 1024);
  Frames(2);
  const glm::vec4 bar = ScreenRect(HealthBar::ins->Object());
  const glm::vec2 place = Camera::Main()->ToScreen(starfish.Object().WorldPosition());
  EXPECT_TRUE(place.x > bar.z && place.y > bar.y && place.y < bar.w);

  Wait(7.2);
  EXPECT_FALSE(starfish.Object().IsActive() || Items().IsNotLoseHpWhenMissNote());
  EXPECT_EQ(&Starfish(), &starfish);  // the same object is reused, at full size
  EXPECT_EQ(starfish.Object().scale.x, 1);
  Frames(2);
  EXPECT_GT(Camera::Main()->ToScreen(starfish.Object().WorldPosition()).y, bar.w)
      << "it must come down from above the health bar";
}

// The player gets this starfish for watching an advertisement, and wakes it with a tap. The finger on it must not disturb
// the notes.
TEST_F(LuckyItemsTest, BoostStarfishWaitsForTapAndDoesNotDisturbNotes) {
  ActiveBoosts::isLuckyStarActive = true;
  Play("1.5 0, 3 1");
  auto* star = game->world.Find<LuckyStarBoostItem>();
  ASSERT_TRUE(star && star->IsStarted());
  EXPECT_FALSE(Items().IsNotLoseHpWhenTouchWrong());
  // The starfish's upper arm, which is close to the pause button.
  const glm::vec3 arm = star->Object().WorldPosition() + glm::vec3(0, 0.2f, 0);
  game->input.Press(9, Camera::Main()->ToScreen(arm));
  Frames(2);
  EXPECT_TRUE(star->IsActivating() && Items().IsNotLoseHpWhenTouchWrong());
  PlayTo(1.5);
  Tap(0);
  game->input.Lift(9);
  PlayTo(3);
  Tap(1);
  EXPECT_EQ(Tally::ins->perfectCount, 2);

  const LuckyStarItem& another = Starfish();
  while (IsPlaying()) Frames(1);
  EXPECT_FALSE(another.Object().IsActive()) << "no starfish may cover the result";
}

TEST_F(LuckyItemsTest, LowHealthMakesStarfishMoreLikely) {
  Play("9 0");
  auto& kind = *game->world.Find<LuckyStarItemController>();
  const std::pair<float, int> CASES[] = {{75, 2}, {60, 5}, {45, 5}, {30, 10}, {0, 10}};
  for (const auto& [percent, chance] : CASES) {
    HealthBar::ins->currentHealth = HealthBar::ins->MAX_HEALTH * percent / 100;
    EXPECT_EQ(kind.GetActivationProbability(), chance) << percent;
  }
  kind.itemInfo.numberItemMax = 1;
  kind.probability_hp3 = 100;
  EXPECT_TRUE(Items().GenerateLuckyItem(LuckyItemType::LuckyStar));
  EXPECT_FALSE(Items().GenerateLuckyItem(LuckyItemType::LuckyStar));
}

}  // namespace
