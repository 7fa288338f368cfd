#include "state/stores/FileStore.h"

#include <unicode/ucnv.h>
#include <unicode/unistr.h>

#include <filesystem>
#include <fstream>

#include "engine/base/Log.h"
#include "engine/files/Files.h"

namespace fs = std::filesystem;

bool FileStore::Exists(const std::string& path) const {
  std::error_code error;
  return fs::is_regular_file(path, error);
}

void FileStore::Delete(const std::string& path) const {
  if (!fs::exists(fs::absolute(path).parent_path())) throw fs::filesystem_error("the folder doesn't exist", path, {});
  if (fs::is_directory(path)) throw fs::filesystem_error("this is a folder, not a file", path, {});
  fs::remove(path);
}

std::string FileStore::ReadAllBytes(const std::string& path) const {
  std::ifstream file(path, std::ios::binary);
  file.exceptions(std::ios::failbit | std::ios::badbit);
  return std::string(std::istreambuf_iterator<char>(file), {});
}

std::string FileStore::ReadAllText(const std::string& path) const {
  const std::string bytes = ReadAllBytes(path);
  int32_t markLength = 0;
  UErrorCode error = U_ZERO_ERROR;
  const char* encoding = ucnv_detectUnicodeSignature(bytes.data(), static_cast<int32_t>(bytes.size()), &markLength, &error);
  const icu::UnicodeString text(bytes.data() + markLength, static_cast<int32_t>(bytes.size()) - markLength,
                                encoding ? encoding : "UTF-8");
  std::string result;
  return text.toUTF8String(result);
}

std::string FileStore::Write(const std::string& path, const std::string& content) const {
  Log::Info("{}", path);
  try {
    const fs::path file = fs::absolute(path);
    if (!fs::exists(file.parent_path())) Log::Info("Create directory: {}", file.string());
    ReplaceFile(file, content);
    return path;
  } catch (const std::exception& error) {
    Log::Error("\"{}\" can't be written: {}", path, error.what());
    return {};
  }
}
