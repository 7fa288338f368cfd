#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The folder that the game may write to. Names are relative to it and checked like those of resources; a leading "/" is
// forgiven here, since stored paths have one. A file is replaced in one step: whatever ends the game meanwhile, it is the
// old or the new one.
class Files {
 public:
  explicit Files(std::filesystem::path folder);  // empty: the player's own folder for this game

  std::optional<std::string> Read(std::string_view name) const;
  bool Write(std::string_view name, std::string_view content);  // false, and a line in the log, when it can't be written
  bool Exists(std::string_view name) const;
  void Delete(std::string_view name);
  std::vector<std::string> Names(std::string_view folder) const;  // of the files directly below, sorted

  const std::filesystem::path& Folder() const { return folder; }
  std::optional<std::filesystem::path> PathOf(std::string_view name) const;  // nothing for a name that leads outside

 private:
  const std::filesystem::path folder;
};

bool IsFile(const std::filesystem::path& path);                          // false also for what no system takes as a path
std::optional<std::string> ReadFile(const std::filesystem::path& path);  // nothing when it can't be read
