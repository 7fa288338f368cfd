#include "ads/ImageLoader.h"

#include "core/ImageDownloader.h"
#include "core/Picture.h"
#include "engine/Engine.h"
#include "engine/outside/Http.h"
#include "engine/outside/Outside.h"
#include "engine/scene/InBackground.h"
#include "engine/scene/SceneObject.h"

void ImageLoader::LoadFromUrl(const std::string& url, const std::string& localFilePath) {
  if (url.empty()) return Object().Hide();
  if (!localFilePath.empty() && ImageDownloader::isFileExist(localFilePath)) {
    Log::Info("LOAD FROM LOCAL: {}", localFilePath);
    if (ImageDownloader::loadImage(*rawImage, localFilePath)) return;
  }
  Run(DownloadImage(url, localFilePath));
}

// An answer without a picture changes nothing that is seen.
Routine ImageLoader::DownloadImage(std::string imageUrl, std::string localFilePath) {
  const HttpReply reply =
      co_await engine->outside.http->Send({.address = imageUrl, .mostBytes = DownloadedFiles::MOST_BYTES});
  std::optional<Picture> picture;
  try {
    if (!reply.IsGood()) throw std::runtime_error(reply.WhyNot());
    picture = co_await InBackground([&] { return Picture(reply.body); });
  } catch (const std::exception& error) {
    Log::Info("\"{}\" gives no picture: {}", imageUrl, error.what());
  }
  if (!reply.HasCome()) co_return Object().Hide();
  if (!picture) co_return;
  Log::Info("Download {} succes", imageUrl);
  PictureKeeper::Show(*rawImage, picture->MakeSprite(imageUrl));
  if (!localFilePath.empty()) ImageDownloader::writeText(localFilePath, reply.body);
}
REGISTER_TYPE(ImageLoader);
