#include "core/ImageDownloader.h"

#include <map>

#include "core/DelayedCall.h"
#include "core/DownloadedFiles.h"
#include "core/Picture.h"
#include "engine/Engine.h"
#include "engine/files/Files.h"
#include "engine/platform/Http.h"
#include "engine/platform/PlatformServices.h"
#include "engine/scene/InBackground.h"

std::shared_ptr<Sprite> ImageDownloader::loadSprite(const std::string& name) {
  const std::string png = DownloadedFiles::Read(name);
  if (png.empty()) return nullptr;
  try {
    return Picture(png).MakeSprite(name);
  } catch (const std::exception& error) {
    Log::Error("the picture \"{}\" can't be loaded: {}", name, error.what());
    return nullptr;
  }
}

bool ImageDownloader::loadImage(Image& image, const std::string& name) {
  const std::shared_ptr<Sprite> sprite = loadSprite(name);
  if (sprite) PictureKeeper::Show(image, sprite);
  return sprite != nullptr;
}

// --- downloads -------------------------------------------------------------------------------------------------------

void ImageDownloader::download(const std::string& url, const std::string& imagePath, const std::string& type) {
  download(url, imagePath, type, {});
}

void ImageDownloader::download(const std::string& url, const std::string& imagePath, const std::string& type,
                               std::function<void(bool)> callback) {
  Log::Info("Downloading...");
  if (callback) Log::Info("URL :: {}", url);
  static std::map<std::string, RunningRoutine> downloads;
  RunningRoutine& latest = downloads[imagePath];
  latest.Stop();
  latest = RoutineFunction::Instance()->Run(SaveDownloadRoutine(url, imagePath, type, std::move(callback)));
}

void ImageDownloader::LoadImgFromURL(const std::string& imgURL, std::function<void(std::shared_ptr<Sprite>)> callback) {
  RoutineFunction::Instance()->Run(LoadImgRoutine(imgURL, std::move(callback)));
}

static Routine Save(std::filesystem::path path, std::string content, bool isImage, std::function<void(bool)> callback) {
  co_await InBackground([&] { ReplaceFile(path, isImage ? Picture(content).ToPng() : content); });
  if (callback) callback(true);
  Log::Info("Downloaded finish{}", path.string());
}

// If anything fails, the error is logged, and an existing file stays as it is.
Routine ImageDownloader::SaveDownloadRoutine(std::string url, std::string imagePath, std::string type,
                                             std::function<void(bool)> callback) {
  const bool isImage = type == "image";
  if (!isImage && type != "json") throw std::runtime_error("downloads of the type \"" + type + "\" can't be saved");
  if (!DownloadedFiles::IsAllowedName(imagePath)) co_return;
  const std::filesystem::path path = engine->files.PathOf(imagePath).value();
  HttpReply reply = co_await engine->platform.http->Send({.address = url, .mostBytes = DownloadedFiles::MOST_BYTES});
  if (!reply.IsSuccess()) throw std::runtime_error(reply.FailureReason());
  if (callback) Log::Info("Download 100%, save image to disc ...");
  if (!callback && IsFile(path)) co_return Log::Info("File exists :: {}", path.string());
  // Converts and saves one picture at a time, because unpacked pictures need a lot of memory.
  static RunningRoutine saving;
  co_await Until([] { return !saving.IsRunning(); });
  saving = RoutineFunction::Instance()->Run(Save(path, std::move(reply.body), isImage, std::move(callback)));
}

Routine ImageDownloader::LoadImgRoutine(std::string url, std::function<void(std::shared_ptr<Sprite>)> callback) {
  std::optional<Picture> picture;
  co_await Picture::Fetch(url, picture);
  callback(picture->MakeSprite(url));
}
