#include "TestGame.h"
#include "engine/draw/Particles.h"

namespace {

class PlayOnEnableTest : public TestGame {};

TEST_F(PlayOnEnableTest, ParticlesStartEachTimeObjectIsShown) {
  for (const char* both : {R"("Particles": {}, "PlayOnEnable": {})", R"("PlayOnEnable": {}, "Particles": {})"}) {
    SceneObject& star = Build(fmt::format(R"({{{}, "children": [{{"Particles": {{}}}}]}})", both));
    for (int time = 0; time < 2; ++time) {
      for (const Particles* particles : star.AllBelow<Particles>()) EXPECT_TRUE(particles->IsPlaying()) << both;
      Wait(2);
      star.Hide();
      star.Show();
    }
  }
}

}  // namespace
