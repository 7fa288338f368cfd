#include <filesystem>

#include "engine/files/LocalCopy.h"

struct LocalCopy::Copying {};

// What the page hands over is in memory, a copy made for this: it only has to go in the end.
LocalCopy::LocalCopy(const std::string& file) : file(file), path(file) {}

LocalCopy::~LocalCopy() {
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

bool LocalCopy::IsDone() const { return true; }
