#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/DownloadedFiles.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Routine.h"

class Image;

// Fetches pictures and charts, and shows the pictures. Under which names they are kept, core/DownloadedFiles.h says.
class ImageDownloader {
 public:
  static bool isFileExist(const std::string& name) { return DownloadedFiles::Exists(name); }
  static std::string loadText(const std::string& name) { return DownloadedFiles::Read(name); }
  static bool writeText(const std::string& name, const std::string& text) { return DownloadedFiles::Write(name, text); }
  // A saved PNG, placed by its middle; null, after a line in the log, when the file holds none. Its texture goes with it.
  static std::shared_ptr<Sprite> loadSprite(const std::string& name);
  static bool loadImage(Image& image, const std::string& name);

  // Fetches a file whatever happens to the screen, and calls back with true once it is saved. Of a failure only the log
  // hears, and a new one drops an earlier one of the same name. The type is "image" (saved as PNG) or "json". Without a
  // callback, a file that is there already stays as it is.
  static void download(const std::string& url, const std::string& imagePath, const std::string& type);
  static void download(const std::string& url, const std::string& imagePath, const std::string& type,
                       std::function<void(bool)> callback);
  // The same for a picture that nobody saves.
  static void LoadImgFromURL(const std::string& imgURL, std::function<void(std::shared_ptr<Sprite>)> callback);

 private:
  static Routine SaveDownloadRoutine(std::string url, std::string imagePath, std::string type,
                                     std::function<void(bool)> callback);
  static Routine LoadImgRoutine(std::string url, std::function<void(std::shared_ptr<Sprite>)> callback);
};
