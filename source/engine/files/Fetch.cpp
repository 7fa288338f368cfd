#include "engine/files/Files.h"

Arrival Fetch(const std::filesystem::path&) { return Arrival::HERE; }  // as all of them are
float PartFetched() { return 1; }
