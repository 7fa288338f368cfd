#pragma once

#include <string>

#include "engine/ui/Graphic.h"

// Shows a picture from the web in an image. If the picture can't be loaded, hides its own object.
class ImageLoader : public Component {
 public:
  Ref<Image> rawImage;

  // Downloads the picture only once, and saves it under this name. Later calls use the saved file.
  void LoadFromUrl(const std::string& url, const std::string& localFilePath);
  void LoadFromUrlWithoutCache(const std::string& url) { Run(DownloadImage(url, {})); }
  void SetBackgroundColor(Color colour) { rawImage->color = colour; }

  static void Describe(Type<ImageLoader>& type) { type.Field("rawImage", &ImageLoader::rawImage); }

 private:
  Routine DownloadImage(std::string imageUrl, std::string localFilePath);
};
