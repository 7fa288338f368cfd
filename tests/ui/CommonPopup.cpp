#include "ui/CommonPopup.h"

#include "TestGame.h"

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

TEST_F(CommonPopupTest, ShowsAsManyButtonsAsThereAreChoices) {
  int pressed = 0;
  const auto count = [&pressed] { ++pressed; };
  Popup().Show("Title", "Message", {{"A", count}, {"B", {}}, {"C", count}}, false);
  EXPECT_EQ(Buttons(), "A B C ");
  Popup().buttons[1]->Click();
  Popup().buttons[2]->Click();
  EXPECT_EQ(pressed, 1);
  EXPECT_TRUE(Popup().container->IsActive()) << "a button does not close it";

  Popup().Show("Title", "Message", "OK", count, false);
  EXPECT_EQ(Buttons(), "OK ");
  Popup().Show("Other", "Words", false);
  EXPECT_EQ(Buttons(), "OK ");
  EXPECT_EQ(Popup().titleText->text, "Other");
}

TEST_F(CommonPopupTest, ATouchBesideItClosesItOnlyWhereThatIsAllowed) {
  Popup().Show("Title", "Message", "OK", {}, false);
  Popup().buttonClose->Click();
  EXPECT_TRUE(Popup().container->IsActive());
  Popup().Show("Title", "Message", "OK", {}, true);
  Popup().buttonClose->Click();
  EXPECT_FALSE(Popup().container->IsActive());
}

}  // namespace
