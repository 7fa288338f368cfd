#include "online/ImageDownloader.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

static constexpr uintmax_t MOST_BYTES = 16 << 20;  // no chart and no picture needs more, and memory has an end

static bool IsAllowed(std::string_view name) {
  if (name.starts_with('/')) name.remove_prefix(1);
  const bool belongsToGame = name.ends_with(".dat") || name.starts_with("preferences.");
  if (!belongsToGame && name != "." && name.find('/') == name.npos) return true;
  Log::Error("\"{}\" is no name for a downloaded file", name);
  return false;
}

bool ImageDownloader::isFileExist(const std::string& name) { return IsAllowed(name) && engine->files.Exists(name); }

std::string ImageDownloader::loadText(const std::string& name) {
  if (!isFileExist(name)) {
    Log::Info("there is no file \"{}\"", name);
    return {};
  }
  if (std::filesystem::file_size(*engine->files.PathOf(name)) > MOST_BYTES) {
    Log::Error("\"{}\" is too large to be read", name);
    return {};
  }
  return engine->files.Read(name).value_or("");
}

bool ImageDownloader::writeText(const std::string& name, const std::string& text) {
  return IsAllowed(name) && engine->files.Write(name, text);
}
