#include "gameplay/stagecraft/OnTapSprite.h"

#include "engine/draw/Camera.h"
#include "engine/touch/Input.h"
#include "stage/PropsFixture.h"

namespace {

class OnTapSpriteTest : public StageObjectTest {};

// Records in each frame whether notes must ignore touches.
struct BlockRecorder : Component {
  bool isBlocked = false;
  void OnUpdate() override { isBlocked = OnTapSprite::BlocksNotes(); }
  static void Describe(Type<BlockRecorder>&) {}
};

// Notes ignore all touches while a finger is on an object that reacts to taps. Otherwise the finger would also hit the notes
// behind the object. If the tap hides or destroys the object, notes soon react again: this finger may stay on the screen for
// long, while the player's other fingers hit notes.
TEST_F(OnTapSpriteTest, NotesIgnoreTouchesWhileFingerIsOnObject) {
  const struct {
    const char* onTap;
    bool stays;
  } CASES[] = {{R"(["..", "TriggerLog.Say", "tap"])", true}, {R"([".", "Hide"])", false}, {R"([".", "Destroy"])", false}};
  for (const auto& [onTap, stays] : CASES) {
    SceneObject& scene = Build(fmt::format(
        R"({{"TriggerLog": {{}}, "children": [{{"name": "Shell", "position": [1, -2], "CircleCollider": {{}}, "OnTapSprite": {{"onTap": [{}]}}}}]}})",
        onTap));
    const BlockRecorder& notes = scene.Add<BlockRecorder>();
    Frames(1);
    game->input.Press(1, Camera::Main()->ToScreen({-2, -4, 0}));  // a thumb that rests elsewhere
    game->input.Press(2, Camera::Main()->ToScreen({1, -2, 0}));
    Frames(1);
    EXPECT_TRUE(notes.isBlocked) << onTap;
    Frames(4);
    EXPECT_EQ(notes.isBlocked, stays) << onTap;
    game->input.Lift(2);
    Frames(2);
    EXPECT_FALSE(notes.isBlocked) << onTap;
    game->input.Lift(1);
    scene.DestroyNow();
  }
}

TEST_F(OnTapSpriteTest, OnlyObjectsInLowerHalfBlockNotes) {
  Build(R"({"name": "Star", "position": [0, 3], "CircleCollider": {}, "OnTapSprite": {}})");
  Build(R"({"name": "Shell", "position": [1, -2], "CircleCollider": {}, "OnTapSprite": {}})");
  Frames(1);
  game->input.Press(1, Camera::Main()->ToScreen({0, 3, 0}));
  Frames(2);
  EXPECT_FALSE(OnTapSprite::BlocksNotes());
  game->input.Press(2, Camera::Main()->ToScreen({1, -2, 0}));
  Frames(2);
  EXPECT_TRUE(OnTapSprite::BlocksNotes());
  game->input.Lift(1);
  Frames(2);
  EXPECT_FALSE(OnTapSprite::BlocksNotes()) << "lifting any of the two fingers ends the block, so that others can hit notes";
}

}  // namespace
