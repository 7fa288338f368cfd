#pragma once

#include <functional>
#include <memory>
#include <string>

#include "core/DownloadedFiles.h"
#include "engine/draw/Sprite.h"
#include "engine/scene/Routine.h"

class Image;

// Downloads pictures and charts, and shows the pictures. DownloadedFiles says which file names are allowed.
class ImageDownloader {
 public:
  static bool isFileExist(const std::string& name) { return DownloadedFiles::Exists(name); }
  static std::string loadText(const std::string& name) { return DownloadedFiles::Read(name); }
  static bool writeText(const std::string& name, const std::string& text) { return DownloadedFiles::Write(name, text); }
  // Loads a saved PNG as a sprite whose pivot is in the middle. If the file isn't a picture, logs this and returns null. The
  // texture is deleted together with the sprite.
  static std::shared_ptr<Sprite> loadSprite(const std::string& name);
  static bool loadImage(Image& image, const std::string& name);

  // Downloads a file and saves it as `imagePath`, unless such a file already exists. `type` is "image" (saved as PNG) or
  // "json". The download continues if the screen is left. A new download replaces a running one with the same `imagePath`.
  // Failures are only logged.
  static void download(const std::string& url, const std::string& imagePath, const std::string& type);
  // With a callback, `download` replaces an existing file, and calls `callback` with true once the new file is saved.
  static void download(const std::string& url, const std::string& imagePath, const std::string& type,
                       std::function<void(bool)> callback);
  // Downloads a picture without saving it, and passes its sprite to `callback`. The download continues if the screen is
  // left. Failures are only logged.
  static void LoadImgFromURL(const std::string& imgURL, std::function<void(std::shared_ptr<Sprite>)> callback);

 private:
  static Routine SaveDownloadRoutine(std::string url, std::string imagePath, std::string type,
                                     std::function<void(bool)> callback);
  static Routine LoadImgRoutine(std::string url, std::function<void(std::shared_ptr<Sprite>)> callback);
};
