#include "ui/SceneLoading.h"

#include "engine/draw/PictureTest.h"
#include "engine/files/Files.h"
#include "engine/scene/Scenes.h"
#include "ui/AlphaLoading.h"

static DownloadState arrival = DownloadState::READY;
static float partFetched = 1;
DownloadState Fetch(const std::filesystem::path&) { return arrival; }
float DownloadProgress() { return partFetched; }

namespace {

struct OverlayTest : TestGame {
  OverlayTest() {
    WriteContent("resources/SceneLoadingCanvas.json", R"({"name": "Overlay", "Canvas": {},
      "SceneLoading": {"bg": "Night", "content": "Percent", "loadingText": "Percent", "onHide": [["Percent", "Animator.SetTrigger", "Leave"]]},
      "children": [{"name": "Night", "active": false, "Image": {}},
                   {"name": "Percent", "active": false, "Text": {}, "Animator": {"controller": "leave"}}]})");
    WriteContent("resources/leave.anim.json", R"({"parameters": {"Leave": "trigger"}, "start": "Here",
      "states": {"Here": {"length": 1, "tracks": {}}, "Leave": {"length": 0.1, "tracks": {".scale": [[0, [1, 1]], [0.1, [0, 0]]]}}},
      "transitions": [{"from": "Here", "to": "Leave", "when": "Leave"}]})");
    WriteContent("resources/AlphaLoadingCanvas.json", R"({"name": "Overlay", "Canvas": {},
      "AlphaLoading": {"bg": "Night", "loadingText": "Percent", "maxTimeDestroy": 3},
      "children": [{"name": "Night", "Image": {}}, {"name": "Percent", "Text": {}}]})");
  }
  static bool IsCovered() { return SceneLoading::Instance()->bg->IsActive(); }
  static std::string Shown(LoadingOverlay& overlay) { return overlay.loadingText->text; }
};

TEST_F(OverlayTest, SceneLoadingShows100PercentOnlyAtTheEnd) {
  SceneLoading::Instance()->StartLoading();
  EXPECT_EQ(Shown(*SceneLoading::Instance()), "0%");
  Wait(10);
  EXPECT_EQ(Shown(*SceneLoading::Instance()), "99%");
  SceneLoading::Instance()->EndLoading();
  Frames(1);
  EXPECT_EQ(Shown(*SceneLoading::Instance()), "100%");
  Wait(0.3);
  EXPECT_FALSE(IsCovered());
}

TEST_F(OverlayTest, SceneLoadingStartedWhileItHidesStaysVisible) {
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->ShowCustomLoadingText("Downloading data...");
  SceneLoading::Instance()->EndLoading();
  Wait(0.1);
  SceneLoading::Instance()->StartLoading();
  Wait(1);
  EXPECT_TRUE(IsCovered());
  EXPECT_EQ(SceneLoading::Instance()->content->scale.x, 1);
  EXPECT_NE(Shown(*SceneLoading::Instance()), "Downloading data...");
}

struct SlowDownloadTest : PictureTest {
  ~SlowDownloadTest() override { SetDownloads(DownloadState::READY, 1); }
  static void SetDownloads(DownloadState newArrival, float part) { arrival = newArrival, partFetched = part; }
  void RunFramesAndLook() {
    for (int i = 0; i < 30; ++i) Frames(1), Look();
  }
};

TEST_F(SlowDownloadTest, NewSceneIsCoveredWhileItsPicturesDownload) {
  WriteArt("stage/sea", 100, 200, R"(<rect width="100" height="200" fill="#00f"/>)");
  Pack();
  WriteContent("scenes/Next.json",
               R"({"Camera": {"size": 1, "background": "#000000"}, "SpriteRenderer": {"sprite": "stage/sea"}})");
  WriteContent("resources/SceneLoadingCanvas.json", R"({"Canvas": {},
    "SceneLoading": {"bg": "Green", "loadingText": "Percent"}, "children": [
      {"name": "Green", "active": false, "anchor": "stretch", "size": [0, 0], "Image": {"color": "#00ff00"}},
      {"name": "Percent", "Text": {"size": 1}}]})");
  const std::pair<DownloadState, const char*> CASES[] = {{DownloadState::FAILED, "#000000"},
                                                         {DownloadState::READY, "#0000FF"}};
  for (const auto& [end, seenThen] : CASES) {
    SetDownloads(DownloadState::LOADING, 0.4f);
    Restart();
    SceneLoading::Instance();
    game->scenes.Load("Next");
    RunFramesAndLook();
    EXPECT_EQ(ColorAt(20, 20), "#00FF00");
    Wait(5);
    EXPECT_EQ(SceneLoading::Instance()->loadingText->text, "39%");
    SetDownloads(end, 1);
    RunFramesAndLook();
    EXPECT_EQ(ColorAt(20, 20), seenThen);
  }
}

TEST_F(OverlayTest, AlphaLoadingCanBeReopenedWhileItCloses) {
  const Ref first = AlphaLoading::Instance();
  first->StartLoading(0.2f);
  Wait(1);
  EXPECT_EQ(first->bg->color.a, 1);
  first->EndLoading(0.5f);
  Wait(0.2);
  first->StartLoading(0.2f);
  Wait(1);
  ASSERT_TRUE(first);
  EXPECT_EQ(first->bg->color.a, 1);

  first->EndLoading(0.1f);
  Wait(0.2);
  EXPECT_FALSE(first);
  EXPECT_EQ(AlphaLoading::Instance()->percent, 0);
}

TEST_F(OverlayTest, AlphaLoadingClosesAfterItsMaximumTime) {
  const Ref overlay = AlphaLoading::Instance();
  overlay->StartLoading(0.1f);
  Wait(4);
  EXPECT_FALSE(overlay);
}

TEST_F(OverlayTest, MissingOverlayTemplateOnlyLogsOneError) {
  std::filesystem::remove(folder / "content/resources/SceneLoadingCanvas.json");
  Restart();
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->EndLoading();
  Wait(1);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
