#include "engine/film/VideoSurface.h"

#include "TestGame.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/files/Files.h"

namespace {

class VideoSurfaceTest : public TestGame {
 protected:
  VideoSurfaceTest() {
    WriteContent("resources/brighter.mp4", film);
    WriteContent("resources/empty.mp4", "");
    WriteContent("resources/letter.mp4", "Dear Sir");
    WriteContent("resources/torn.mp4", film.substr(0, film.size() / 2));
  }

  VideoSurface& BuildSurface(const std::string& fields, const std::string& more = "") {
    auto& surface = Build(R"({"SpriteRenderer": {}, "VideoSurface": {)" + fields + "}" + more + "}").Need<VideoSurface>();
    surface.onStarted.Add(&surface, [this] { events += "started "; });
    surface.onEnded.Add(&surface, [this] { events += "ended "; });
    return surface;
  }
  static glm::vec2 SizeOf(const VideoSurface& surface) { return surface.Object().Need<SpriteRenderer>().sprite->size; }

  const std::string film = *ReadFile("tests/engine/film/brighter.mp4");
  std::string events;
};

TEST_F(VideoSurfaceTest, PlaysOnlyFromStartTimeToEndTime) {
  VideoSurface& surface = BuildSurface(R"("video": "brighter", "startTime": 1, "endTime": 2.5)");
  EXPECT_NEAR(surface.Length(), 1.5, 0.001);
  surface.Play();
  Wait(1.4);
  EXPECT_EQ(SizeOf(surface), glm::vec2(64));
  EXPECT_EQ(events, "started ");
  Wait(0.2);
  EXPECT_EQ(events, "started ended ");
}

// If a film can't be shown, its end is reported at once, so that nothing waits for it.
TEST_F(VideoSurfaceTest, UnreadableFilmIsLoggedOnceAndEndsAtOnce) {
  for (const std::string name : {"empty", "letter", "torn", "nowhere", "https://films.example/brighter"}) {
    VideoSurface& surface = BuildSurface("\"video\": \"" + name + "\"");
    surface.Play();
    Wait(0.1);
    EXPECT_TRUE(surface.IsReady()) << name;
    EXPECT_EQ(surface.Length(), 0) << name;
    EXPECT_EQ(SizeOf(surface), glm::vec2(0)) << name;
    EXPECT_EQ(std::exchange(events, ""), "ended ") << name;
    EXPECT_EQ(TakeErrors().size(), 1u) << name;
  }
}

}  // namespace
