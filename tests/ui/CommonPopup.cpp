#include "ui/CommonPopup.h"

#include "TestGame.h"
#include "engine/touch/Input.h"
#include "engine/ui/Find.h"

namespace {

struct CommonPopupTest : TestGame {
  CommonPopupTest() : TestGame(true) {
    Build(R"({"name": "Screen", "Canvas": {}, "children": [{"use": "templates/popup"}]})");
    Frames(1);
  }
  static CommonPopup& Popup() { return *CommonPopup::ins; }
  static std::string Buttons() {
    std::string shown;
    for (size_t i = 0; i < Popup().buttons.size(); ++i)
      if (Popup().buttons[i]->Object().IsActive()) shown += Popup().buttonTexts[i]->text + " ";
    return shown;
  }
};

TEST_F(CommonPopupTest, ShowsOneButtonForEachChoice) {
  int pressed = 0;
  const auto count = [&pressed] { ++pressed; };
  Popup().Show("Title", "Message", {{"A", count}, {"B", {}}, {"C", count}}, false);
  EXPECT_EQ(Buttons(), "A B C ");
  Popup().buttons[1]->Click();
  Popup().buttons[2]->Click();
  EXPECT_EQ(pressed, 1);
  EXPECT_TRUE(Popup().container->IsActive()) << "a button doesn't close the popup by itself";

  Popup().Show("Title", "Message", "OK", count, false);
  EXPECT_EQ(Buttons(), "OK ");
  Popup().Show("Other", "Words", false);
  EXPECT_EQ(Buttons(), "OK ");
  EXPECT_EQ(Popup().titleText->text, "Other");
}

TEST_F(CommonPopupTest, TapOutsideClosesItOnlyIfAllowed) {
  Popup().Show("Title", "Message", "OK", {}, false);
  Popup().buttonClose->Click();
  EXPECT_TRUE(Popup().container->IsActive());
  Popup().Show("Title", "Message", "OK", {}, true);
  Wait(0.5);
  game->input.Press(1, VisibleMiddle(Popup().messageText->Object()));
  Frames(2);
  game->input.Lift(1);
  Frames(2);
  EXPECT_TRUE(Popup().container->IsActive()) << "a touch on the text doesn't close the popup";
  Popup().buttonClose->Click();
  EXPECT_FALSE(Popup().container->IsActive());
}

}  // namespace
