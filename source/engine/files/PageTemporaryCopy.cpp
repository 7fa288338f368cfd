#include <filesystem>

#include "engine/files/TemporaryCopy.h"

struct TemporaryCopy::Copying {};

// In a browser, the page has already copied the file into memory. The destructor deletes that copy.
TemporaryCopy::TemporaryCopy(const std::string& file) : file(file), path(file) {}

TemporaryCopy::~TemporaryCopy() {
  std::error_code ignored;
  std::filesystem::remove(path, ignored);
}

bool TemporaryCopy::IsDone() const { return true; }
