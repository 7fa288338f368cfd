#include "ui/SceneLoading.h"

#include "TestGame.h"
#include "ui/AlphaLoading.h"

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

TEST_F(OverlayTest, SceneLoadingClimbsTo99AndSays100OnlyAtTheEnd) {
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

TEST_F(OverlayTest, ALoadingThatBeginsWhileTheLastOneHidesStaysCovered) {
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

TEST_F(OverlayTest, AlphaLoadingIsGoneAfterItsCloseButNotWhenItIsOpenedAgain) {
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

TEST_F(OverlayTest, AForgottenAlphaLoadingClosesByItself) {
  const Ref overlay = AlphaLoading::Instance();
  overlay->StartLoading(0.1f);
  Wait(4);
  EXPECT_FALSE(overlay);
}

TEST_F(OverlayTest, WithoutItsPackagedObjectAnOverlaySaysSoOnceAndDisturbsNobody) {
  std::filesystem::remove(folder / "content/resources/SceneLoadingCanvas.json");
  Restart();
  SceneLoading::Instance()->StartLoading();
  SceneLoading::Instance()->EndLoading();
  Wait(1);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
