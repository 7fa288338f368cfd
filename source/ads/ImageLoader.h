#pragma once

#include <string>

#include "engine/ui/Graphic.h"

// Fills an image with a picture from the web. Where there is none, it hides its own object.
class ImageLoader : public Component {
 public:
  Ref<Image> rawImage;

  // The picture is kept, as it came, in a file of this name (ImageDownloader) and fetched only once.
  void LoadFromUrl(const std::string& url, const std::string& localFilePath);
  void LoadFromUrlWithoutCache(const std::string& url) { Run(DownloadImage(url, {})); }
  void SetBackgroundColor(Color colour) { rawImage->color = colour; }

  static void Describe(Type<ImageLoader>& type) { type.Field("rawImage", &ImageLoader::rawImage); }

 private:
  Routine DownloadImage(std::string imageUrl, std::string localFilePath);
};
