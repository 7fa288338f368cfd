#include "engine/files/Files.h"

extern "C" {
int PageFetch(const char* file);  // an Arrival
double PagePartFetched();
}

Arrival Fetch(const std::filesystem::path& file) { return static_cast<Arrival>(PageFetch(file.c_str())); }
float PartFetched() { return static_cast<float>(PagePartFetched()); }
