#include "stage/SongAnimation.h"

#include "RunningSong.h"

namespace {

class SongAnimationTest : public RunningSong {
 protected:
  SceneObject& Put(const std::string& settings) {
    WriteContent("resources/tide.anim.json", R"({"start": "Rises", "states": {"Rises": {"length": 8, "loop": true,
        "tracks": {".x": [[0, 0], [8, 80, "linear"]]}}}, "transitions": []})");
    return Build(R"({"Animator": {"controller": "tide"}, "SongAnimation": {)" + settings + "}}");
  }
};

TEST_F(SongAnimationTest, AnimationFollowsSongTime) {
  clock->timePerBeat = 0.5f;
  const SceneObject &bySeconds = Put(""), &byBeats = Put(R"("isInBeats": true)");
  struct Case {
    float time, atSeconds, atBeats;
  };
  // The song's time moves forward, further forward, back, into the animation's second loop, and before the first beat.
  for (const Case& c : {Case{1, 10, 20}, {3, 30, 60}, {2, 20, 40}, {5, 50, 20}, {-1, 0, 0}}) {
    clock->time = c.time;
    Frames(20);  // the song stands still during these frames
    EXPECT_NEAR(bySeconds.position.x, c.atSeconds, 0.01) << c.time;
    EXPECT_NEAR(byBeats.position.x, c.atBeats, 0.01) << c.time;
  }
}

}  // namespace
