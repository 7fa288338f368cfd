#include <filesystem>

#include "engine/files/LocalCopy.h"

struct LocalCopy::Copying {};

// In a browser, the page has already copied the file into memory. The destructor deletes that copy.
LocalCopy::LocalCopy(const std::string& file) : file(file), path(file) {}

LocalCopy::~LocalCopy() {
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

bool LocalCopy::IsDone() const { return true; }
