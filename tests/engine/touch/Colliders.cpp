#include "engine/touch/Colliders.h"

#include <gmock/gmock.h>

#include "TestGame.h"

using testing::IsEmpty;
using testing::UnorderedElementsAre;

namespace {

std::vector<std::string> met;

struct Bumper : Component {
  void OnContact(Component& other) override { met.push_back(Object().name + " meets " + other.Object().name); }
  static void Describe(Type<Bumper>&) {}
};
REGISTER_TYPE(Bumper);

class CollidersTest : public TestGame {
 protected:
  CollidersTest() { met.clear(); }

  std::vector<std::string> Meetings() {
    Frames(2);
    return std::exchange(met, {});
  }
};

TEST_F(CollidersTest, ContactIsReportedOnceUntilThePairParts) {
  SceneObject& scene = Build(R"({"children": [
      {"name": "a", "BoxCollider": {}, "Bumper": {}},
      {"name": "b", "position": [3, 0], "CircleCollider": {}, "Bumper": {}},
      {"name": "far", "position": [0, 9], "CircleCollider": {}, "Bumper": {}}]})");
  SceneObject& b = *scene.Child("b");
  EXPECT_THAT(Meetings(), IsEmpty());
  b.position.x = 0.9f;
  EXPECT_THAT(Meetings(), UnorderedElementsAre("a meets b", "b meets a"));
  EXPECT_THAT(Meetings(), IsEmpty());
  b.position.x = 3;
  EXPECT_THAT(Meetings(), IsEmpty());
  b.position.x = 0.9f;
  EXPECT_EQ(Meetings().size(), 2u);
  scene.Child("a")->Hide();
  EXPECT_THAT(Meetings(), IsEmpty());
  scene.Child("a")->Show();
  EXPECT_EQ(Meetings().size(), 2u);
}

TEST_F(CollidersTest, OnContactMayDestroyTheOtherObject) {
  struct Shark : Component {
    void OnContact(Component& other) override { other.Object().DestroyNow(); }
  };
  SceneObject& scene = Build(R"({"children": [
      {"name": "shark", "BoxCollider": {}}, {"name": "fish", "BoxCollider": {}, "Bumper": {}}]})");
  scene.Child("shark")->Add<Shark>();
  scene.Child("shark")->Add<Bumper>();
  EXPECT_THAT(Meetings(), IsEmpty());
  EXPECT_EQ(scene.Children().size(), 1u);
}

// The object `one` is at the origin. Shapes are one unit wide if no size is given.
TEST_F(CollidersTest, ShapesTouchWhenTheyOverlap) {
  struct {
    const char *one, *other;
    bool touches;
  } cases[] = {
      {R"("BoxCollider": {})", R"("position": [1.01, 0], "BoxCollider": {})", false},
      {R"("BoxCollider": {})", R"("position": [1.2, 0], "rotation": 45, "BoxCollider": {})", true},
      {R"("BoxCollider": {})", R"("position": [1.25, 1.25], "rotation": 45, "BoxCollider": {"size": 1.4})", false},
      {R"("BoxCollider": {})", R"("position": [0.9, 0.9], "CircleCollider": {})", false},
      {R"("BoxCollider": {})", R"("position": [0.8, 0.8], "CircleCollider": {})", true},
      {R"("BoxCollider": {"size": 5})", R"("CircleCollider": {"radius": 0.1})", true},
      {R"("CircleCollider": {})", R"("position": [1.2, 0], "scale": 2, "CircleCollider": {})", true},
      {R"("CircleCollider": {})", R"("position": [0, 1.2], "CircleCollider": {"offset": [0, -0.3]})", true},
      {R"("SolidCollider": {})", R"("position": [0, 0, 1.1], "SolidCollider": {})", false},
      {R"("SolidCollider": {})", R"("position": [0, 0, 1.1], "scale": [1, 1, 1.5], "SolidCollider": {})", true},
      {R"("SolidCollider": {})", R"("position": [0.9, 0.9, 0], "SolidCollider": {"isSphere": true})", false},
      {R"("SolidCollider": {"isSphere": true})", R"("position": [0.9, 0.4, 0], "SolidCollider": {})", true},
      {R"("SolidCollider": {"isSphere": true})", R"("position": [0.7, 0.7, 0], "SolidCollider": {"isSphere": true})", true},
      {R"("SolidCollider": {})", R"("BoxCollider": {})", false},
  };
  for (const auto& [one, other, touches] : cases) {
    SceneObject& scene =
        Build(fmt::format(R"({{"children": [{{"Bumper": {{}}, {}}}, {{"Bumper": {{}}, {}}}]}})", one, other));
    EXPECT_EQ(Meetings().size(), touches ? 2u : 0u) << one << " and " << other;
    scene.DestroyNow();
  }
}

TEST_F(CollidersTest, ColliderAtReturnsTheFrontmostCollider) {
  SceneObject& scene = Build(R"({"children": [
      {"name": "nearer", "position": [0, 0, -1], "BoxCollider": {}},
      {"name": "later", "children": [{"name": "latest", "BoxCollider": {}}]},
      {"name": "raised", "BoxCollider": {}, "children": [{"SpriteRenderer": {"order": 3}}]},
      {"name": "last", "BoxCollider": {}}]})");
  for (const char* expected : {"raised", "nearer", "last", "latest"}) {
    const Collider* front = game->contacts.ColliderAt({0.4f, 0.4f});
    ASSERT_TRUE(front);
    EXPECT_EQ(front->Object().name, expected);
    front->Object().Hide();
  }
  EXPECT_EQ(game->contacts.ColliderAt({0.4f, 0.4f}), nullptr);
  EXPECT_FALSE(scene.Child("last")->IsActive());
}

}  // namespace
