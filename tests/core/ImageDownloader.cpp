#include "core/ImageDownloader.h"

#include <SDL_image.h>
#include <gtest/gtest.h>

#include "TestGame.h"
#include "engine/files/Files.h"
#include "engine/outside/Recording.h"

namespace {

class ImageDownloaderTest : public TestGame {};

TEST_F(ImageDownloaderTest, KeepsPlainFilesAndTouchesNoOthers) {
  EXPECT_TRUE(ImageDownloader::writeText("/low-tide.json", "{}"));
  EXPECT_TRUE(ImageDownloader::isFileExist("low-tide.json"));
  EXPECT_EQ(ImageDownloader::loadText("/low-tide.json"), "{}");
  EXPECT_EQ(ImageDownloader::loadText("/absent"), "");
  const char* REFUSED[] = {"", "/", ".", "..", "../x", "a/b", "//x", "a\\b", "x\n", "/gamedata.dat", "/preferences.json"};
  for (const char* name : REFUSED) EXPECT_FALSE(ImageDownloader::writeText(name, "x")) << name;
  EXPECT_EQ(TakeErrors().size(), std::size(REFUSED));
  EXPECT_EQ(game->files.Names("").size(), 1u);
}

TEST_F(ImageDownloaderTest, APictureIsReadWithinReason) {
  const std::string file = folder / "data" / "banner";
  SDL_Surface* picture = SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 32, SDL_PIXELFORMAT_RGBA32);
  IMG_SavePNG(picture, file.c_str());
  SDL_FreeSurface(picture);
  EXPECT_EQ(ImageDownloader::loadSprite("banner")->size, glm::vec2(30, 20));

  std::string png = game->files.Read("banner").value();
  game->files.Write("half", png.substr(0, 50));
  png[16] = 0x7f;  // the width now has nine zeros
  game->files.Write("huge", png);
  game->files.Write("text", "<html>Not found</html>");
  for (const char* name : {"half", "huge", "text", "absent"}) EXPECT_FALSE(ImageDownloader::loadSprite(name)) << name;
  EXPECT_EQ(TakeErrors().size(), 3u);
}

TEST_F(ImageDownloaderTest, OfSeveralForOnePlaceOnlyTheLatestIsSaved) {
  std::string saved;
  for (const std::string name : {"a", "b", "c"}) {
    dynamic_cast<RecordingHttp&>(*game->outside.http).replies["https://" + name] = {.status = 200, .body = name};
    ImageDownloader::download("https://" + name, "tune", "json", [&saved, name](bool) { saved += name; });
  }
  while (game->routines.Count() > 0) Frames(1, 0);
  EXPECT_EQ(saved + ImageDownloader::loadText("tune"), "cc");
}

}  // namespace
