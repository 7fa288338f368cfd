#include "hud/TestCharacterController.h"

#include "TestGame.h"
#include "engine/touch/Input.h"
#include "stage/Character.h"

namespace {

struct Singer : Character {
  std::string heard;
  void OnWake() override {}
  void Sing(int lane) override { heard += fmt::format("sing{} ", lane); }
  void SingLongStart(int lane) override { heard += fmt::format("hold{} ", lane); }
  void SingLongEnd(int lane) override { heard += fmt::format("end{} ", lane); }
  void MissNote(int lane) override { heard += fmt::format("miss{} ", lane); }
};

class TestCharacterControllerTest : public TestGame {};

TEST_F(TestCharacterControllerTest, KeysPlayPosesOfSinger) {
  SceneObject& scene = Build("{}");
  auto& singer = scene.Add<Singer>();
  scene.Add<TestCharacterController>();
  struct {
    const char *down, *up, *heard;
  } cases[] = {{"Left", "Left", "hold0 end0 "},
               {"Up", "", "hold2 "},  // this key stays held while the mode changes
               {"1", "Up", ""},
               {"Right", "Right", "sing3 "},
               {"2", "1", ""},
               {"Down", "Down", "miss1 "},
               {"0", "2", ""},
               {"Down", "Down", "hold1 end1 "}};
  for (const auto& [down, up, heard] : cases) {
    game->input.PressKey(down);
    Frames(1);
    if (*up) game->input.LiftKey(up);
    Frames(1);
    if (std::isdigit(*down)) game->input.LiftKey(down);
    EXPECT_EQ(std::exchange(singer.heard, ""), heard) << down;
  }
  // All three keys are pressed in the same frame. "Up" must already use the mode that "2" chooses.
  for (const char* key : {"1", "2", "Up"}) game->input.PressKey(key);
  Frames(1);
  EXPECT_EQ(singer.heard, "miss2 ");
}

TEST_F(TestCharacterControllerTest, KeysDoNothingWithoutSinger) {
  Build(R"({"TestCharacterController": {}})");
  game->input.PressKey("Left");
  Frames(2);
}

}  // namespace
