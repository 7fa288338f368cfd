#include "core/ImageDownloader.h"

#include <SDL_image.h>
#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/files/Files.h"
#include "engine/platform/Fakes.h"

using testing::_, testing::ElementsAre, testing::Pair;

namespace {

class ImageDownloaderTest : public TestGame {};

TEST_F(ImageDownloaderTest, WritesOnlyFilesWithAllowedNames) {
  EXPECT_TRUE(ImageDownloader::writeText("/low-tide.json", "{}"));
  EXPECT_TRUE(ImageDownloader::isFileExist("low-tide.json"));
  EXPECT_EQ(ImageDownloader::loadText("/low-tide.json"), "{}");
  EXPECT_EQ(ImageDownloader::loadText("/absent"), "");
  const char* REFUSED[] = {"", "/", ".", "..", "../x", "a/b", "//x", "a\\b", "x\n", "/gamedata.dat", "/preferences.json"};
  for (const char* name : REFUSED) EXPECT_FALSE(ImageDownloader::writeText(name, "x")) << name;
  EXPECT_EQ(TakeErrors().size(), std::size(REFUSED));
  EXPECT_EQ(game->files.ListNames("").size(), 1u);
}

TEST_F(ImageDownloaderTest, DamagedAndHugePicturesAreRefused) {
  const std::string file = folder / "data" / "banner";
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 32, SDL_PIXELFORMAT_RGBA32);
  IMG_SavePNG(picture, file.c_str());
  SDL_FreeSurface(picture);
  EXPECT_EQ(ImageDownloader::loadSprite("banner")->size, glm::vec2(30, 20));

  std::string png = game->files.Read("banner").value();
  game->files.Write("half", png.substr(0, 50));
  png[16] = 0x7f;  // a width of two billion pixels
  game->files.Write("huge", png);
  game->files.Write("text", "<html>Not found</html>");
  for (const char* name : {"half", "huge", "text", "absent"}) EXPECT_FALSE(ImageDownloader::loadSprite(name)) << name;
  EXPECT_EQ(TakeErrors().size(), 3u);
}

TEST_F(ImageDownloaderTest, SavesOneFileAtATimeAndDropsReplacedDownloads) {
  std::map<uint64_t, std::string> saved;  // by frame
  for (const auto& [file, content] : {std::pair("tune", "a"), {"tune", "b"}, {"tune", "c"}, {"other", "d"}}) {
    const std::string url = std::string("https://") + content;
    dynamic_cast<FakeHttp&>(*game->platform.http).replies[url] = {.status = 200, .body = content};
    ImageDownloader::download(url, file, "json", [&, content](bool) { saved[game->clock.frame] += content; });
  }
  while (game->routines.Count() > 0) Frames(1, 0);
  EXPECT_THAT(saved, ElementsAre(Pair(_, "c"), Pair(_, "d")));
  EXPECT_EQ(ImageDownloader::loadText("tune"), "c");
}

}  // namespace
