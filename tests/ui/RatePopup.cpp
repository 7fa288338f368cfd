#include "ui/RatePopup.h"

#include "TestGame.h"
#include "engine/files/Preferences.h"
#include "engine/platform/Fakes.h"

namespace {

class RatePopupTest : public TestGame {
 protected:
  RatePopup& popup = Build(R"({"name": "Rate", "RatePopup": {"status": "Status", "btnYes": "Yes", "btnNo": "No",
      "hidePos": "Away", "showPos": "Here"}, "children": [
      {"name": "Status", "Text": {}}, {"name": "Away", "position": [0, 900]}, {"name": "Here"},
      {"name": "Yes", "Button": {}, "children": [{"name": "Label", "Text": {}}]},
      {"name": "No", "Button": {}, "children": [{"name": "Label", "Text": {}}]}]})")
                         .Need<RatePopup>();
};

TEST_F(RatePopupTest, OpensOneTimeInThreeUntilThePlayerHasRated) {
  Frames(1);
  int shown = 0;
  for (int i = 0; i < 300; ++i, popup.hidePopup()) {
    popup.RandomShow();
    shown += popup.isShow();
  }
  EXPECT_NEAR(shown, 100, 40);
  popup.ShowLikeQuestion();
  popup.btnYes->Click();
  Wait(0.5);
  EXPECT_EQ(popup.btnYes->Object().GetBelow<Text>()->text, "Ngay và luôn");
  popup.btnYes->Click();
  EXPECT_EQ(dynamic_cast<FakeLinks&>(*game->platform.links).opened.size(), 1u) << "a button has only its latest action";
  EXPECT_EQ(game->preferences.GetInt("Rated"), 1);
  for (int i = 0; i < 30; ++i) popup.RandomShow();
  EXPECT_FALSE(popup.isShow());
}

}  // namespace
