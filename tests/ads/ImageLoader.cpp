#include "ads/ImageLoader.h"

#include <SDL_image.h>

#include "TestGame.h"
#include "engine/files/Files.h"
#include "engine/platform/Fakes.h"

namespace {

class ImageLoaderTest : public TestGame {
 protected:
  FakeHttp& Http() { return dynamic_cast<FakeHttp&>(*game->platform.http); }
  std::string Photo() {
    SDL_Surface* photo = SDL_CreateRGBSurfaceWithFormat(0, 30, 20, 24, SDL_PIXELFORMAT_RGB24);
    IMG_SaveJPG(photo, (settings.data / "photo").c_str(), 90);
    SDL_FreeSurface(photo);
    return game->files.Read("photo").value();
  }
  ImageLoader& Load(const std::string& url, const std::string& file) {
    auto& loader = Build(R"({"Canvas": {}, "Image": {}, "ImageLoader": {"rawImage": "."}})").Need<ImageLoader>();
    loader.LoadFromUrl(url, file);
    while (game->routines.Count() > 0) Frames(1);
    return loader;
  }
};

TEST_F(ImageLoaderTest, PictureIsDownloadedOnceAndSaved) {
  const std::string photo = Photo();
  Http().replies["https://art.test"] = {.status = 200, .body = photo};
  const struct {
    const char *url, *file;
    size_t requests;  // total for this case and those before it
  } CASES[] = {{"https://art.test/a", "a", 1}, {"https://art.test/b", "a", 1}, {"https://art.test/a", "", 2}};
  for (const auto& [url, file, requests] : CASES) {
    EXPECT_EQ(Load(url, file).rawImage->sprite->size, glm::vec2(30, 20));
    EXPECT_EQ(Http().sent.size(), requests) << url << file;
  }
  EXPECT_EQ(game->files.Read("a"), photo);
}

TEST_F(ImageLoaderTest, FailedDownloadHidesImageAndSavesNothing) {
  const HttpReply CASES[] = {{.status = 404, .body = "gone"}, {.status = 200, .body = "<html>"}, {.error = "no line"}};
  for (const HttpReply& reply : CASES) {
    Http().replies["https://art.test"] = reply;
    EXPECT_FALSE(Load("https://art.test/a", "a").Object().IsActive()) << reply.status;
    EXPECT_FALSE(game->files.Exists("a"));
  }
}

}  // namespace
