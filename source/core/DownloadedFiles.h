#pragma once

#include <cstdint>
#include <string>

// Charts and pictures that came from servers, each a file of its own in the game's writable folder. Their names came from
// there as well: one that is more than a plain name, or belongs to a file of the game itself, is refused. A "/" before it is
// forgiven.
namespace DownloadedFiles {

inline constexpr uintmax_t MOST_BYTES = 16 << 20;  // no chart and no picture needs more, and memory has an end

bool IsAllowed(std::string_view name);  // false, after a line in the log
bool Exists(const std::string& name);
std::string Read(const std::string& name);  // empty, after a line in the log, when it can't be read
bool Write(const std::string& name, const std::string& content);

}  // namespace DownloadedFiles
