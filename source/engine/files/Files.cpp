#include "engine/files/Files.h"

#include <SDL_filesystem.h>
#include <fcntl.h>
#include <sys/file.h>
#include <unistd.h>

#include <algorithm>
#include <fstream>
#include <system_error>

#include "engine/base/Log.h"
#include "engine/files/Resources.h"

namespace fs = std::filesystem;

bool IsFile(const fs::path& path) {
  std::error_code error;
  return fs::is_regular_file(path, error);
}

std::optional<std::string> ReadFile(const fs::path& path) {
  if (!IsFile(path)) return std::nullopt;
  try {
    std::ifstream file(path, std::ios::binary);
    std::string content(std::istreambuf_iterator<char>(file), {});
    return file ? std::optional(std::move(content)) : std::nullopt;
  } catch (const std::ios_base::failure&) {  // thrown when the disk fails
    return std::nullopt;
  }
}

namespace {

void Check(bool isDone, const fs::path& path) {
  if (!isDone) throw std::system_error(errno, std::generic_category(), path.string());
}

// An open file or folder, closed by the destructor.
class Opened {
 public:
  Opened(const fs::path& path, int how) : path(path), file(open(path.c_str(), how | O_CLOEXEC, 0644)) {
    Check(file >= 0, path);
  }
  ~Opened() { close(file); }
  Opened(const Opened&) = delete;

  void Write(std::string_view content) const {
    while (!content.empty()) {
      const ssize_t written = write(file, content.data(), content.size());
      Check(written > 0, path);
      content.remove_prefix(static_cast<size_t>(written));
    }
  }
  bool Sync() const { return fsync(file) == 0; }

 private:
  const fs::path path;
  const int file;
};

}  // namespace

void ReplaceFile(const fs::path& path, std::string_view content) {
  fs::path half = path;
  half += ".half";
  try {
    fs::create_directories(path.parent_path());
    const Opened file(half, O_WRONLY | O_CREAT | O_TRUNC);
    file.Write(content);
    Check(file.Sync(), half);
    fs::rename(half, path);
  } catch (const std::exception&) {
    std::error_code ignored;
    fs::remove(half, ignored);
    throw;
  }
  Opened(path.parent_path(), O_RDONLY | O_DIRECTORY).Sync();  // syncs the folder; otherwise a crash could undo the renaming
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
  Lock();
}

Files::~Files() {
  if (lock >= 0) close(lock);
}

// Throws if another running game has locked the folder. Ignores other errors, because saving reports them.
void Files::Lock() {
  lock = open(folder.c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
  if (lock < 0 || flock(lock, LOCK_EX | LOCK_NB) == 0 || errno != EWOULDBLOCK) return;
  close(lock);
  throw std::runtime_error("The game is open already.");
}

std::optional<fs::path> Files::PathOf(std::string_view name) const {
  if (name.starts_with('/')) name.remove_prefix(1);
  if (!IsSafeName(name)) {
    Log::Error("\"{}\" isn't a valid file name", name);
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
  try {
    ReplaceFile(*path, content);
    return true;
  } catch (const std::exception& error) {
    Log::Error("\"{}\" can't be written: {}", name, error.what());
    return false;
  }
}

bool Files::Exists(std::string_view name) const {
  const auto path = PathOf(name);
  return path && IsFile(*path);
}

void Files::Delete(std::string_view name) {
  std::error_code error;
  if (const auto path = PathOf(name)) fs::remove(*path, error);
}

std::vector<std::string> Files::ListNames(std::string_view subfolder) const {
  std::vector<std::string> names;
  std::error_code error;
  for (const auto& entry : fs::directory_iterator(subfolder.empty() ? folder : PathOf(subfolder).value_or(""), error))
    if (entry.is_regular_file()) names.push_back(entry.path().filename().string());
  std::ranges::sort(names);
  return names;
}
