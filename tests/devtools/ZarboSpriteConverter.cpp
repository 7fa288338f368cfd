#include "devtools/ZarboSpriteConverter.h"

#include "TestGame.h"

namespace {

class SheetTest : public TestGame {
 protected:
  SheetTest() {
    sheet.size = {512, 512};
    sheet.uvRect = {0.5f, 0, 1, 0.5f};  // the upper right quarter of a texture
  }

  // Returns "left,top,right,bottom" of each frame, in pixels of the sheet.
  std::string Frames(const std::string& xml) const {
    std::string found;
    for (const auto& frame : ZarboSpriteConverter::Convert(sheet, xml)) {
      const glm::vec4 place = (frame->uvRect - glm::vec4(0.5f, 0, 0.5f, 0)) * 1024.0f;
      found += fmt::format("{},{},{},{} ", place.x, place.y, place.z, place.w);
    }
    return found;
  }

  Sprite sheet;
};

TEST_F(SheetTest, CutsTheFramesThatTheXmlDescribes) {
  EXPECT_EQ(
      Frames(
          "<a><b><SubTexture name='1' x='10' y='20' width='30' height='50'/></b><Other x='1'/><SubTexture width='8'/></a>"),
      "10,20,40,70 0,0,8,0 ");
  EXPECT_EQ(
      Frames("<a><SubTexture x='10' y='20' width='4' height='4'/><SubTexture x='10.9' y='20.4' width='9' height='9'/></a>"),
      "10,20,14,24 ")
      << "a second frame at the same place is ignored";
  EXPECT_EQ(Frames("<a><SubTexture x='500' y='-4' width='40' height='10'/></a>"), "500,0,512,6 ");
  EXPECT_EQ(Frames("<a/>"), "");
  EXPECT_THROW(Frames("x = 3"), std::runtime_error);
  EXPECT_THROW(Frames("<a><SubTexture x='ten'/></a>"), std::runtime_error);
}

}  // namespace
