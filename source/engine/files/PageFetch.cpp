#include "engine/files/Files.h"

extern "C" {
int PageFetch(const char* file);  // a DownloadState
double PageDownloadProgress();
}

DownloadState Fetch(const std::filesystem::path& file) { return static_cast<DownloadState>(PageFetch(file.c_str())); }
float DownloadProgress() { return static_cast<float>(PageDownloadProgress()); }
