#pragma once

#include <filesystem>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

// The folder that the game may write to. Names are relative to it and checked like those of resources; a leading "/" is
// forgiven here, since stored paths have one. It belongs to one running game at a time: two would undo each other's
// progress.
class Files {
 public:
  explicit Files(std::filesystem::path folder);  // empty: the player's own one. Throws while another game has it open
  ~Files();
  Files(const Files&) = delete;

  std::optional<std::string> Read(std::string_view name) const;
  bool Write(std::string_view name, std::string_view content);  // false, and a line in the log, when it can't be written
  bool Exists(std::string_view name) const;
  void Delete(std::string_view name);
  std::vector<std::string> Names(std::string_view folder) const;  // of the files directly below, sorted

  const std::filesystem::path& Folder() const { return folder; }
  std::optional<std::filesystem::path> PathOf(std::string_view name) const;  // nothing for a name that leads outside

 private:
  void Lock();

  const std::filesystem::path folder;
  int lock = -1;  // the system lets go of it with the process, however that ends
};

bool IsFile(const std::filesystem::path& path);                          // false also for what no system takes as a path
std::optional<std::string> ReadFile(const std::filesystem::path& path);  // nothing when it can't be read
// In one step, and on the disk when this returns: whatever ends the game or the device meanwhile, the file is the old or the
// new one. On any thread. Throws when it can't be done.
void ReplaceFile(const std::filesystem::path& path, std::string_view content);

// The game's sounds and pictures may lie on a server until they are wanted. Whoever wants to read one asks for it here,
// again and again until it is there: that makes it come, and never waits. One that is lost can't be had just now; whoever
// still asks some seconds later has it tried anew. For the first thread only.
enum class Arrival { HERE, COMING, LOST };
Arrival Fetch(const std::filesystem::path& file);
float PartFetched();  // of all that is on its way: 0 to 1, and 1 when nothing is
