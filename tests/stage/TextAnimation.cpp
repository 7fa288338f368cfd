#include "stage/TextAnimation.h"

#include "TestGame.h"
#include "stage/AnimationController.h"
#include "stage/TypewriterText.h"

namespace {

class TextAnimationTest : public TestGame {};

TEST(TypewriterTextTest, LengthIsInUtf16Units) {
  const std::pair<const char*, int> CASES[] = {{"", 0}, {"fish", 4}, {"Überfähre", 9}, {"魚", 1}, {"🐟!", 3}};
  for (const auto& [text, length] : CASES) EXPECT_EQ(TypewriterText::Length(text), length) << text;
}

TEST_F(TextAnimationTest, TextIsTypedAndThenHidden) {
  SceneObject& sign = Build(R"({"active": false, "TextAnimation": {"textUI": "."}, "Text": {}})");
  auto& words = sign.Need<TextAnimation>();
  words.Play("Twenty letters, no no");
  EXPECT_TRUE(sign.IsActive());
  Wait(0.51);
  EXPECT_EQ(sign.Need<Text>().shownUnits, 10);
  words.Play("Six!!!");
  Wait(0.25);
  EXPECT_TRUE(sign.IsActive());
  Wait(0.1);
  EXPECT_FALSE(sign.IsActive()) << "the first text, which would have taken longer, must be replaced";
  words.Play("");
  Frames(2);
  EXPECT_FALSE(sign.IsActive());
}

TEST_F(TextAnimationTest, AnimationControllerNeedsClipsAndAnimator) {
  WriteContent("resources/seal.anim.json",
               R"({"start": "Rest", "states": {"Rest": {}, "Dive": {}}, "parameters": {}, "transitions": []})");
  SceneObject& seal = Build(R"({"Animator": {"controller": "seal"}, "AnimationController": {}})");
  auto& controller = seal.Need<AnimationController>();
  controller.PlayRandomAnimation();
  EXPECT_EQ(seal.Need<Animator>().State(), "Rest");
  controller.animationClips = {"Dive"};
  controller.PlayRandomAnimation();
  EXPECT_EQ(seal.Need<Animator>().State(), "Dive");
  Build("{}").Add<AnimationController>().PlayAnimation("Dive");
}

}  // namespace
