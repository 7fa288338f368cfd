#include "engine/files/Files.h"

// On a desktop every file is already on the disk. A test can replace this weak function to imitate a slow server.
[[gnu::weak]] DownloadState Fetch(const std::filesystem::path&) { return DownloadState::READY; }
[[gnu::weak]] float DownloadProgress() { return 1; }
