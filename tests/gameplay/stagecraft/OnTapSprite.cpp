#include "gameplay/stagecraft/OnTapSprite.h"

#include "engine/draw/Camera.h"
#include "engine/touch/Input.h"
#include "stage/PropsFixture.h"

namespace {

class OnTapSpriteTest : public PropsTest {};

struct Song : Component {
  bool isHeldBack = false;
  void OnUpdate() override { isHeldBack = OnTapSprite::BlocksNotes(); }
  static void Describe(Type<Song>&) {}
};

// Notes ignore all touches while a finger is on an object that reacts to taps. Otherwise the finger would also hit the notes
// behind the object. If the tap hides or destroys the object, notes soon react again: this finger may stay on the screen for
// long, while the player's other fingers hit notes.
TEST_F(OnTapSpriteTest, NotesAreHeldBackWhileAFingerIsOnTheThing) {
  const struct {
    const char* onTap;
    bool stays;
  } CASES[] = {{R"(["..", "TriggerLog.Say", "tap"])", true}, {R"([".", "Hide"])", false}, {R"([".", "Destroy"])", false}};
  for (const auto& [onTap, stays] : CASES) {
    SceneObject& scene = Build(fmt::format(
        R"({{"TriggerLog": {{}}, "children": [{{"name": "Shell", "position": [1, -2], "CircleCollider": {{}}, "OnTapSprite": {{"onTap": [{}]}}}}]}})",
        onTap));
    const Song& song = scene.Add<Song>();
    Frames(1);
    game->input.Press(1, Camera::Main()->ToScreen({-2, -4, 0}));  // a thumb that rests elsewhere
    game->input.Press(2, Camera::Main()->ToScreen({1, -2, 0}));
    Frames(1);
    EXPECT_TRUE(song.isHeldBack) << onTap;
    Frames(4);
    EXPECT_EQ(song.isHeldBack, stays) << onTap;
    game->input.Lift(2);
    Frames(2);
    EXPECT_FALSE(song.isHeldBack) << onTap;
    game->input.Lift(1);
    scene.DestroyNow();
  }
}

TEST_F(OnTapSpriteTest, AThingHighUpLeavesTheNotesAloneAndGivesThemBack) {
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
  EXPECT_FALSE(OnTapSprite::BlocksNotes()) << "a thumb rests on the shell, and the others sing";
}

}  // namespace
