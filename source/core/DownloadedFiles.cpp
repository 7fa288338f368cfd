#include "core/DownloadedFiles.h"

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/files/Files.h"

bool DownloadedFiles::IsAllowedName(std::string_view name) {
  if (name.starts_with('/')) name.remove_prefix(1);
  const bool belongsToGame = name.ends_with(".dat") || name.starts_with("preferences.");
  if (!belongsToGame && name != "." && name.find('/') == name.npos) return true;
  Log::Error("a downloaded file can't have the name \"{}\"", name);
  return false;
}

bool DownloadedFiles::Exists(const std::string& name) { return IsAllowedName(name) && engine->files.Exists(name); }

std::string DownloadedFiles::Read(const std::string& name) {
  if (!Exists(name)) {
    Log::Info("there is no file \"{}\"", name);
    return {};
  }
  if (std::filesystem::file_size(*engine->files.PathOf(name)) > MOST_BYTES) {
    Log::Error("\"{}\" is too large to be read", name);
    return {};
  }
  return engine->files.Read(name).value_or("");
}

bool DownloadedFiles::Write(const std::string& name, const std::string& content) {
  return IsAllowedName(name) && engine->files.Write(name, content);
}
