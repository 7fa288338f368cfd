#include "engine/files/Files.h"

// All are here. Weak: a test may be a slow server.
[[gnu::weak]] Arrival Fetch(const std::filesystem::path&) { return Arrival::HERE; }
[[gnu::weak]] float PartFetched() { return 1; }
