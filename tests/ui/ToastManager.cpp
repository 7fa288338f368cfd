#include "ui/ToastManager.h"

#include "TestGame.h"

namespace {

struct ToastTest : TestGame {
  ToastTest() : TestGame(true) {}
  static SceneObject& Screen() { return engine->world.Adopt(BuildObject(Json::Parse(SCREEN), "test")); }
  static constexpr const char* SCREEN =
      R"({"name": "Screen", "Canvas": {}, "children": [{"name": "Toasts", "ToastHolder": {}}]})";
};

TEST_F(ToastTest, ToastRisesAndItsObjectIsReused) {
  SceneObject& screen = Screen();
  int ends = 0;
  ToastManager::Instance()->showToast("One", [&ends] { ++ends; });
  Wait(1);
  ToastManager::Instance()->showToast("Two");
  const auto& toasts = screen.Child("Toasts")->Children();
  ASSERT_EQ(toasts.size(), 2u);
  EXPECT_EQ(toasts[1]->position.y, -400);
  EXPECT_GT(toasts[1]->Extent().y, 30);
  Wait(1.6);
  EXPECT_FALSE(toasts[0]->IsActive());
  EXPECT_EQ(toasts[0]->position.y, -350);
  EXPECT_EQ(ends, 1);
  ToastManager::Instance()->showToast("Three");
  EXPECT_EQ(toasts.size(), 2u);
}

TEST_F(ToastTest, ToastsStillWorkAfterTheirScreenIsDestroyed) {
  ToastManager::Instance()->showToast("Nobody sees this");
  EXPECT_EQ(TakeErrors().size(), 1u);
  SceneObject& first = Screen();
  ToastManager::Instance()->showToast("One");
  Wait(1);
  first.DestroyNow();
  SceneObject& second = Screen();
  Wait(3);
  ToastManager::Instance()->showToast("Two");
  EXPECT_EQ(second.GetBelow<Text>()->text, "Two");
}

}  // namespace
