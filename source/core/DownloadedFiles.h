#pragma once

#include <cstdint>
#include <string>

// Charts and pictures from servers, each saved as a file in the game's writable folder. The servers also choose the names of
// the files, so names that contain a path or belong to the game's own files are refused. A leading "/" is ignored.
namespace DownloadedFiles {

inline constexpr uintmax_t MOST_BYTES = 16 << 20;  // no chart or picture is larger, and a larger file could fill the memory

bool IsAllowedName(std::string_view name);  // false: the name is refused, and logged
bool Exists(const std::string& name);
std::string Read(const std::string& name);  // empty if the file can't be read; the log says why
bool Write(const std::string& name, const std::string& content);

}  // namespace DownloadedFiles
