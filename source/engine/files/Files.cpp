#include "engine/files/Files.h"

#include <SDL_filesystem.h>

#include <algorithm>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"

namespace fs = std::filesystem;

bool IsFile(const fs::path& path) {
  std::error_code error;
  return fs::is_regular_file(path, error);
}

std::optional<std::string> ReadFile(const fs::path& path) {
  if (!IsFile(path)) return std::nullopt;
  std::ifstream file(path, std::ios::binary);
  std::string content(std::istreambuf_iterator<char>(file), {});
  return file ? std::optional(std::move(content)) : std::nullopt;
}

static fs::path PlayersFolder() {
  char* path = SDL_GetPrefPath("Zarbo", "Zarbo");
  const fs::path folder = path ? path : "data";
  SDL_free(path);
  return folder;
}

Files::Files(fs::path folder) : folder(folder.empty() ? PlayersFolder() : std::move(folder)) {
  std::error_code error;
  fs::create_directories(this->folder, error);
}

std::optional<fs::path> Files::PathOf(std::string_view name) const {
  if (name.starts_with('/')) name.remove_prefix(1);
  if (!IsSafeName(name)) {
    Log::Error("\"{}\" is no name for a file", name);
    return std::nullopt;
  }
  return folder / name;
}

std::optional<std::string> Files::Read(std::string_view name) const {
  const auto path = PathOf(name);
  return path ? ReadFile(*path) : std::nullopt;
}

bool Files::Write(std::string_view name, std::string_view content) {
  const auto path = PathOf(name);
  if (!path) return false;
  std::error_code error;
  fs::create_directories(path->parent_path(), error);
  fs::path half = *path;
  half += ".half";
  std::ofstream file(half, std::ios::binary | std::ios::trunc);
  file.write(content.data(), static_cast<std::streamsize>(content.size()));
  file.close();
  if (file) fs::rename(half, *path, error);
  if (file && !error) return true;
  Log::Error("\"{}\" can't be written", name);
  fs::remove(half, error);
  return false;
}

bool Files::Exists(std::string_view name) const {
  const auto path = PathOf(name);
  return path && IsFile(*path);
}

void Files::Delete(std::string_view name) {
  std::error_code error;
  if (const auto path = PathOf(name)) fs::remove(*path, error);
}

std::vector<std::string> Files::Names(std::string_view subfolder) const {
  std::vector<std::string> names;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(subfolder.empty() ? folder : PathOf(subfolder).value_or(""), error))
    if (entry.is_regular_file()) names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}
