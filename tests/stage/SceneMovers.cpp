#include "engine/touch/Input.h"
#include "stage/ParallaxBackground.h"
#include "stage/PropsFixture.h"

namespace {

class SceneMoversTest : public StageObjectTest {};

TEST_F(SceneMoversTest, ParallaxLayerMovesByItsMultiplier) {
  SceneObject& layer = StageCamera::ins->background->AddChild("Moon");
  layer.Add<ParallaxBackground>().parallaxEffectMultiplier = -0.75f;
  Frames(1);
  for (const float x : {2.0f, -4.0f, 0.0f}) {  // positions of the stage; the layer must follow each within one slow frame
    StageCamera::ins->background->position = {x, x / 2, 0};
    Frames(1, 0.2);
    EXPECT_NEAR(layer.WorldPosition().x, x / 4, 1e-5);
    EXPECT_NEAR(layer.WorldPosition().y, x / 8, 1e-5);
  }
}

TEST_F(SceneMoversTest, JoystickMovesObjectWithinCorners) {
  SceneObject& scene =
      Build(R"({"PlayerMoveController": {"inputControl": "Screen/Stick", "target": "Boat", "moveSpeed": 0.25,
        "boundaryTransform1": "Low", "boundaryTransform2": "High"}, "children": [
      {"name": "Boat"}, {"name": "Low", "position": [-1, -1]}, {"name": "High", "position": [1, 2]},
      {"name": "Screen", "Canvas": {}, "children": [{"name": "Stick", "size": [200, 200], "Image": {}, "Joystick": {}}]}]})");
  Frames(2);
  const SceneObject &boat = *scene.Child("Boat"), &stick = *scene.Child("Screen/Stick");
  const glm::vec2 middle = stick.WorldPosition();
  const float unit = stick.WorldScale().x;
  game->input.Press(1, middle + glm::vec2(10, 0) * unit);
  Frames(1);
  EXPECT_EQ(glm::vec2(boat.position), glm::vec2(0.25f, 0)) << "a slight tilt must move the boat at full speed";
  game->input.Move(1, middle + glm::vec2(40, 80) * unit);
  Frames(2);
  EXPECT_NEAR(boat.position.x, 0.5f, 1e-5);
  EXPECT_NEAR(boat.position.y, 0.5f, 1e-5);
  Frames(20);
  EXPECT_EQ(glm::vec2(boat.position), glm::vec2(1, 2));
  game->input.Move(1, middle + glm::vec2(-900, 0) * unit);
  Frames(1);
  game->input.Lift(1);
  Frames(3);
  EXPECT_EQ(glm::vec2(boat.position), glm::vec2(0.75f, 2));
}

}  // namespace
