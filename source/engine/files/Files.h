#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The folder that the game may write to. File names are relative to this folder, even if they begin with "/", and must be
// safe (IsSafeName). Only one running game can use the folder: two would undo each other's progress.
class Files {
 public:
  // An empty path stands for the player's own folder. Throws if another running game uses the folder.
  explicit Files(std::filesystem::path folder);
  ~Files();
  Files(const Files&) = delete;

  std::optional<std::string> Read(std::string_view name) const;
  bool Write(std::string_view name, std::string_view content);  // logs an error and returns false if writing fails
  bool Exists(std::string_view name) const;
  void Delete(std::string_view name);
  std::vector<std::string> ListNames(std::string_view folder) const;  // the files directly in `folder`, sorted

  const std::filesystem::path& Folder() const { return folder; }
  std::optional<std::filesystem::path> PathOf(std::string_view name) const;  // nothing for unsafe names, which are logged

 private:
  void Lock();

  const std::filesystem::path folder;
  int lock = -1;  // descriptor of the locked folder; the system unlocks it even after a crash
};

bool IsFile(const std::filesystem::path& path);  // returns false if the path is invalid, instead of throwing
std::optional<std::string> ReadFile(const std::filesystem::path& path);  // nothing when it can't be read
// Replaces the file in one step and flushes it to the disk: after a crash or a power cut it has either the old or the new
// content. May be called on any thread. Throws if it fails.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// In a browser, sounds and pictures stay on the server until they are needed. Fetch starts the download and never blocks.
// Call it once a frame, on the main thread, until it returns READY. FAILED means that the download has failed; a call some
// seconds later tries again.
enum class DownloadState { READY, LOADING, FAILED };
DownloadState Fetch(const std::filesystem::path& file);
float DownloadProgress();  // progress of all running downloads: 0 to 1, and 1 if there are none
