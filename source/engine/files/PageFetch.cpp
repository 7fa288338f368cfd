#include "engine/files/Files.h"

extern "C" int PageFetch(const char* file);  // an Arrival

Arrival Fetch(const std::filesystem::path& file) { return static_cast<Arrival>(PageFetch(file.c_str())); }
