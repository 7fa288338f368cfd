#include "stage/TextScoreBonusEffect.h"

#include "TestGame.h"
#include "engine/files/Resources.h"
#include "ui/SettingController.h"

namespace {

struct TextScoreBonusEffectTest : TestGame {
  TextScoreBonusEffectTest() : TestGame(true) {}

  TextScoreBonusEffect& Make() {
    auto& effect = Instantiate(*game->resources.Load<SceneObject>("notes/rating")).Need<TextScoreBonusEffect>();
    effect.SetPool(pool);
    pool.Add(effect.Object());
    return effect;
  }
  static std::string Digits(const TextScoreBonusEffect& effect) {
    std::string seen;
    for (const auto& digit : effect.numSprites)
      if (digit->Object().IsActive()) seen += digit->sprite->name.back();
    return seen;
  }
  SceneObjectPool pool;
};

TEST_F(TextScoreBonusEffectTest, ComboHasThreeDigits) {
  TextScoreBonusEffect& effect = Make();
  const std::pair<const char*, const char*> CASES[] = {{"1", "001"},    {"42", "042"}, {"999", "999"},
                                                       {"1000", "999"}, {"", ""},      {"0", ""}};
  for (const auto& [combo, digits] : CASES) {
    effect.PlayEffectByState(HitRating::PERFECT, combo, "-3ms");
    EXPECT_EQ(Digits(effect), digits) << combo;
  }
  EXPECT_EQ(effect.mainText->text, "-3ms");
}

TEST_F(TextScoreBonusEffectTest, EffectReturnsToPoolUnchanged) {
  TextScoreBonusEffect& effect = Make();
  const glm::vec3 place = effect.gTextGood->position;
  effect.PlayEffectByState(HitRating::GOOD, "7", "0ms");
  EXPECT_TRUE(effect.gTextGood->IsActive());
  EXPECT_FALSE(effect.gTextPerfect->IsActive());
  Wait(0.9);
  EXPECT_EQ(pool.listFree.size(), 0u);
  EXPECT_LT(effect.gTextGood->Get<SpriteRenderer>()->color.a, 0.5f);
  Wait(0.2);
  ASSERT_EQ(pool.listFree.size(), 1u);
  EXPECT_FALSE(effect.container->IsActive());
  EXPECT_EQ(effect.gTextGood->position, place);
  EXPECT_EQ(effect.gTextGood->Get<SpriteRenderer>()->color.a, 1);
  EXPECT_EQ(effect.numSprites[2]->color.a, 1);
  EXPECT_EQ(effect.mainText->color.a, 1);
}

TEST_F(TextScoreBonusEffectTest, ChordShowsBothRatingsUntilLaterHit) {
  const auto play = [this](float height) {
    TextScoreBonusEffect& effect = Make();
    effect.Object().position.y = height;
    effect.PlayEffectByState(HitRating::PERFECT, "1", "0ms");
    return Ref(effect);
  };
  const auto first = play(0), elsewhere = play(5), second = play(0), third = play(0);
  const glm::vec3 front = third->ratingContainer->position;
  EXPECT_FALSE(first->gTextPerfect->IsActive());
  EXPECT_TRUE(second->gTextPerfect->IsActive());
  EXPECT_NE(second->ratingContainer->position, front);
  EXPECT_EQ(Digits(*second), "");
  EXPECT_EQ(elsewhere->ratingContainer->position, front);
  EXPECT_EQ(Digits(*elsewhere), "001");
  EXPECT_EQ(Digits(*third), "001");
  Wait(0.2);
  play(0);
  EXPECT_FALSE(third->gTextPerfect->IsActive());
  Wait(1.1);
  EXPECT_EQ(pool.listFree.size(), 5u);
  EXPECT_EQ(second->ratingContainer->position, front);
}

TEST_F(TextScoreBonusEffectTest, EffectReturnsToPoolWithoutHudOrContainer) {
  SettingController::IsShowHUD = false;
  TextScoreBonusEffect& hidden = Make();
  hidden.PlayEffectByState(HitRating::COOL, "7", "0ms");
  EXPECT_FALSE(hidden.gTextCool->IsActive());
  TextScoreBonusEffect& plain = Make();
  plain.container->Show();
  plain.container = nullptr;
  plain.PlayEffectByState(HitRating::BAD, "12", "0ms");
  EXPECT_EQ(plain.mainText->text, "x12");
  Wait(1.1);
  EXPECT_EQ(pool.listFree.size(), 2u);
}

}  // namespace
