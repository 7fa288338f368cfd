#include "engine/files/Files.h"

void Fetch(const std::filesystem::path&) {}  // all of them are here
