#include "stage/Character.h"

#include "TestGame.h"

namespace {

class CharacterTest : public TestGame {
 protected:
  CharacterTest() {
    std::string parameters, states, transitions;
    for (const char* pose : {"Sing0", "Sing1", "Sing2", "Sing3", "SingLongStart1", "SingLongEnd1", "MissNote0", "Idle"}) {
      const std::string name(pose);
      parameters += "\"" + name + "\": \"trigger\", ";
      states += "\"" + name + "\": {\"length\": 0.5}, ";
      transitions += ",{\"to\": \"" + name + "\", \"when\": \"" + name + "\"}";
    }
    WriteContent("resources/gull.anim.json", R"({"parameters": {)" + parameters +
                                                 R"("IdleSpeed": 1, "SingLongSpeed1": 1}, "start": "Rest", "states": {)" +
                                                 states +
                                                 R"("Rest": {"length": 1}, "Bow": {"length": 1}, "BowDeeply": {"length": 2}},
                     "transitions": [)" + transitions.substr(1) +
                                                 "]}");
    object = Build(R"({"name": "Gull", "position": [2, 1], "Animator": {"controller": "gull"},
        "Character": {"animator": ".", "idleClip": "Idle", "singLongClip": ["Sing0", "BowDeeply"], "footTranform": "Feet", "crown": "Crown"},
        "children": [
          {"name": "Body", "SpriteRenderer": {"order": -5, "color": "#ff0000"}, "children": [
            {"name": "Wing", "position": [1, 0], "SpriteRenderer": {"order": -4}}]},
          {"name": "Crown", "position": [0, 3]}, {"name": "Feet", "position": [0, -1]}]})");
    gull = object->Need<Character>();
  }

  std::string Pose() {
    Frames(1);
    return std::string(gull->animator->State());
  }
  Color ColorOf(const char* part) const { return object->Child(part)->Need<SpriteRenderer>().color; }

  Ref<SceneObject> object;
  Ref<Character> gull;
};

TEST_F(CharacterTest, MirroredCharacterSwapsLeftAndRightPoses) {
  struct Case {
    bool isSwapped;
    int lane;
    const char* pose;
  };
  for (const Case& c : {Case{false, 0, "Sing0"},
                        {false, 6, "Sing2"},
                        {true, 0, "Sing3"},
                        {true, 1, "Sing1"},
                        {true, 3, "Sing0"},
                        {true, 4, "Sing3"},
                        {true, 7, "Sing0"}}) {
    gull->isSwapCharacter = c.isSwapped;
    gull->Sing(c.lane);
    EXPECT_EQ(Pose(), c.pose) << "lane " << c.lane << (c.isSwapped ? ", swapped" : "");
  }
}

TEST_F(CharacterTest, ImmediateEndOfLongNoteCancelsItsStartPose) {
  gull->SingLongStart(1);
  gull->SingLongEnd(1);
  EXPECT_EQ(Pose(), "SingLongEnd1");
  EXPECT_EQ(Pose(), "SingLongEnd1");
}

TEST_F(CharacterTest, TintOfMissFadesFromNextBeatOn) {
  gull->colorChangeWhenMiss = {0.5f, 0.5f, 1, 0.2f};
  gull->MissNote(0);
  EXPECT_EQ(Pose(), "MissNote0");
  EXPECT_EQ(ColorOf("Body"), (Color{0.5f, 0, 0, 1}));
  EXPECT_EQ(ColorOf("Body/Wing"), (Color{0.5f, 0.5f, 1, 1}));
  gull->MissNote(5);  // there is no pose for lane 5, but the gull still gets the colour of a miss
  gull->Idle(120);
  Frames(2);
  EXPECT_LT(ColorOf("Body").r, 0.9f) << "a miss just before the beat would only be a blink";
  Wait(0.3);
  EXPECT_EQ(ColorOf("Body"), (Color{1, 0, 0, 1}));
  gull->SetSortingOrder(10);
  EXPECT_EQ(object->Child("Body")->Need<SpriteRenderer>().order, 9) << "the body must stay behind the wing";
}

TEST_F(CharacterTest, ClipsLastOneBeat) {
  for (const int bpm : {120, 150}) {
    gull->Tick(bpm);
    EXPECT_FLOAT_EQ(gull->animator->Get("IdleSpeed"), 0.5f * static_cast<float>(bpm) / 60);
    EXPECT_FLOAT_EQ(gull->animator->Get("SingLongSpeed1"), 2 * static_cast<float>(bpm) / 60);
  }
}

TEST_F(CharacterTest, PosesAreIgnoredWhileClipPlays) {
  gull->PlayAnimationByName("Bow");  // must not find BowDeeply
  gull->Sing(0);
  gull->Idle(120);
  EXPECT_EQ(Pose(), "Bow");
  Wait(1.1);
  gull->Sing(0);
  EXPECT_EQ(Pose(), "Sing0");

  gull->PlayAnimationByName("wDeep");
  EXPECT_EQ(Pose(), "BowDeeply");
  object->Hide();
  object->Show();
  gull->Sing(1);
  EXPECT_EQ(Pose(), "Sing1") << "hiding the character must end its clip";
}

TEST_F(CharacterTest, SetPositionPlacesFeet) {
  gull->SetPosition({5, 5, 0});
  EXPECT_EQ(object->WorldPosition(), glm::vec3(5, 6, 0));
  EXPECT_EQ(gull->GetFootPosition(), glm::vec3(5, 5, 0));
  EXPECT_EQ(gull->GetLeftPosition().x, 4) << "the wing must not affect the character's position";
}

TEST_F(CharacterTest, HeightIsTakenFromRestPose) {
  object->Child("Crown")->position.y = 1;
  EXPECT_FLOAT_EQ(gull->GetHeight(), 3);
}

}  // namespace
