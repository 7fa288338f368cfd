#include "engine/files/Files.h"

// On a desktop every file is already on the disk. A test can replace this weak function to imitate a slow server.
[[gnu::weak]] Arrival Fetch(const std::filesystem::path&) { return Arrival::HERE; }
[[gnu::weak]] float PartFetched() { return 1; }
