#include "core/Picture.h"

#include <gmock/gmock.h>

#include "engine/files/Files.h"

// An incomplete picture must be refused before it is unpacked. Otherwise a system library prints an error on the console, or
// never returns.
TEST(PictureFileTest, IncompletePngIsRefusedBeforeUnpacking) {
  const std::string icon = ReadFile("page/icon-192.png").value();
  EXPECT_FALSE(Picture(icon).ToPng().empty());
  const std::string longChunk("\1\0\0\0pHYs", 8);  // a chunk after the header that claims to have 16 MB
  for (const std::string& damaged : {icon.substr(0, icon.size() / 2), std::string(icon).insert(33, longChunk)})
    EXPECT_THAT([&] { Picture picture(damaged); }, testing::ThrowsMessage<std::runtime_error>("the file is incomplete"));
}
