#include "stage/GuestSinger.h"

#include "RunningSong.h"
#include "stage/Character.h"

namespace {

using GuestSingerTest = RunningSong;

TEST_F(GuestSingerTest, SingsNotesWhenDueButNotAfterJump) {
  WriteContent("resources/crab.anim.json",
               R"({"parameters": {"Sing0": "trigger", "Sing2": "trigger", "Sing3": "trigger"}, "start": "Rest",
      "states": {"Rest": {"length": 1}, "Sing0": {"length": 1}, "Sing2": {"length": 1}, "Sing3": {"length": 1}},
      "transitions": [{"to": "Sing0", "when": "Sing0"}, {"to": "Sing2", "when": "Sing2"}, {"to": "Sing3", "when": "Sing3"}]})");
  SceneObject& crab = Build(R"({"Animator": {"controller": "crab"}, "Character": {"animator": "."},
      "GuestSinger": {"notes": [[2, 0], [2.3, 2], [5, 3]], "order": -140},
      "children": [{"name": "Shell", "SpriteRenderer": {"order": -125}}, {"name": "Claw", "SpriteRenderer": {"order": -124}}]})");
  struct Case {
    float time;
    const char* pose;
  };
  for (const Case& c : {Case{1.9f, "Rest"},
                        {2, "Sing0"},
                        {2.2f, "Sing0"},
                        {2.4f, "Sing2"},
                        {9, "Sing2"},
                        {4.9f, "Sing2"},
                        {5.1f, "Sing3"}}) {
    clock->time = c.time;
    Frames(2);
    EXPECT_EQ(crab.Need<Animator>().State(), c.pose) << c.time;
  }
  EXPECT_EQ(crab.Child("Shell")->Need<SpriteRenderer>().order, -141);
  EXPECT_EQ(crab.Child("Claw")->Need<SpriteRenderer>().order, -140);
}

}  // namespace
