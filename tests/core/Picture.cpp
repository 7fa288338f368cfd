#include "core/Picture.h"

#include <gmock/gmock.h>

#include "engine/files/Files.h"

// An incomplete picture must be refused before it is unpacked. Otherwise a system library prints an error on the console.
TEST(PictureFileTest, IncompletePngIsRefusedBeforeUnpacking) {
  const std::string icon = ReadFile("page/icon-192.png").value();
  EXPECT_FALSE(Picture(icon).ToPng().empty());
  EXPECT_THAT([&] { Picture(icon.substr(0, icon.size() / 2)); },
              testing::ThrowsMessage<std::runtime_error>("the file is incomplete"));
}
