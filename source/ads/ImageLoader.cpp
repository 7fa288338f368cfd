#include "ads/ImageLoader.h"

#include "core/ImageDownloader.h"
#include "core/Picture.h"
#include "engine/scene/SceneObject.h"

void ImageLoader::LoadFromUrl(const std::string& url, const std::string& localFilePath) {
  if (url.empty()) return Object().Hide();
  const bool isKept = !localFilePath.empty() && ImageDownloader::isFileExist(localFilePath);
  if (!isKept || !ImageDownloader::loadImage(*rawImage, localFilePath)) Run(DownloadImage(url, localFilePath));
}

Routine ImageLoader::DownloadImage(std::string imageUrl, std::string localFilePath) {
  std::optional<Picture> picture;
  try {
    co_await Picture::Fetch(imageUrl, picture);
  } catch (const std::exception& error) {
    Log::Info("the picture {} can't be loaded: {}", imageUrl, error.what());
    co_return Object().Hide();
  }
  Log::Info("Download {} succes", imageUrl);
  PictureKeeper::Show(*rawImage, picture->MakeSprite(imageUrl));
  if (!localFilePath.empty()) ImageDownloader::writeText(localFilePath, picture->file);
}
REGISTER_TYPE(ImageLoader);
