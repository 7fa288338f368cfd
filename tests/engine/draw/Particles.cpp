#include "engine/draw/Particles.h"

#include "TestGame.h"
#include "engine/draw/DrawList.h"
#include "engine/draw/Screen.h"

namespace {

class ParticlesTest : public TestGame {
 protected:
  size_t Seen(int frames) {
    Frames(frames);
    return game->screen.LastFrame().indices.size() / 6;
  }
};

TEST_F(ParticlesTest, PlayStartsActiveDescendantsAndParticlesFade) {
  SceneObject& splash = Build(R"({
      "Particles": {"sprite": "missing", "burst": 5, "life": [0.5, 0.5], "speed": [2, 2], "direction": [90, 90]},
      "children": [{"Particles": {"sprite": "missing", "burst": 3, "life": [1, 1]}},
                   {"active": false, "Particles": {"sprite": "missing", "burst": 9}}]})");
  EXPECT_EQ(Seen(1), 0u);
  splash.Get<Particles>()->Play();
  EXPECT_EQ(Seen(1), 8u);
  const DrawVertex first = game->screen.LastFrame().vertices[0];
  EXPECT_EQ(Seen(20), 8u);
  const DrawVertex later = game->screen.LastFrame().vertices[0];
  EXPECT_GT(later.position.y, first.position.y + 20);
  EXPECT_LT(later.color >> 24, first.color >> 24);
  EXPECT_EQ(Seen(12), 3u);
  EXPECT_EQ(Seen(30), 0u);
}

TEST_F(ParticlesTest, ParticlesKeepTheirRateAndRestartWhenShownAgain) {
  SceneObject& fountain = Build(R"({"Particles": {"sprite": "missing", "rate": 60, "loop": true, "playsOnEnable": true,
      "life": [0.5, 0.5], "duration": 0.2}})");
  EXPECT_NEAR(Seen(120), 30, 1);
  fountain.Get<Particles>()->Stop();
  EXPECT_NEAR(Seen(15), 15, 1);
  fountain.Hide();
  fountain.Show();
  EXPECT_LE(Seen(1), 1u);
}

TEST_F(ParticlesTest, MaskModeOfASpriteDoesNotAffectParticles) {
  Build(R"({"SpriteMask": {"size": [9, 9]}, "SpriteRenderer": {"sprite": "missing", "mask": "outside"},
      "children": [{"Particles": {"sprite": "missing", "burst": 1, "playsOnEnable": true}}]})");
  EXPECT_EQ(Seen(1), 1u);
}

}  // namespace
