#include "ui/PictureNumber.h"

#include "TestGame.h"
#include "engine/base/Locale.h"

namespace {

class PictureNumberTest : public TestGame {
 protected:
  PictureNumberTest() : TestGame(true) {}
  ~PictureNumberTest() override { Locale::Set("en_US"); }
};

TEST_F(PictureNumberTest, GroupsDigitsAsInDevicesLanguage) {
  for (const auto& [language, shown] : {std::pair("en_US", "10,101"), {"vi_VN", "10.101"}, {"fr_FR", "10 101"}}) {
    Locale::Set(language);
    SceneObject& number = Build(R"({"size": [500, 100], "PictureNumber": {"comma": "notes/digit-comma",
        "point": "notes/digit-point", "digits": ["notes/digit-0", "notes/digit-1"]}})");
    number.Need<PictureNumber>().Set(10101);
    std::string text;
    for (const auto& place : number.Children()) {
      const std::string picture = place->IsActive() ? place->Need<Image>().sprite->name : "notes/digit- ";
      text += picture == "notes/digit-comma" ? ',' : picture == "notes/digit-point" ? '.' : picture.back();
    }
    EXPECT_EQ(text, shown) << language;
  }
}

}  // namespace
