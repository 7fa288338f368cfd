#include "TestGame.h"
#include "stage/KnockTrigger.h"

namespace {

class ShakeWhenKnockedTest : public TestGame {};

TEST_F(ShakeWhenKnockedTest, JumpsAtEachKnockAndReturnsToItsPlace) {
  SceneObject& bar = Build(R"({"position": [3, -112], "ShakeWhenKnocked": {}})");
  KnockTrigger knock;
  Frames(1);
  for (int knocks = 0; knocks < 2; ++knocks) {
    knock.Trigger();
    Frames(5);
    EXPECT_GT(bar.position.y, -110);
    knock.Trigger();  // a second knock, while the bar still swings from the first
    Frames(90);
    EXPECT_NEAR(bar.position.y, -112, 0.01);
    EXPECT_NEAR(bar.rotation.z, 0, 0.01);
  }
}

}  // namespace
