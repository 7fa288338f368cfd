#pragma once

#include <string>

// Whole files, wherever the caller says.
class FileStore {
 public:
  bool Exists(const std::string& path) const;  // a file, not a folder
  void Delete(const std::string& path) const;
  std::string ReadAllText(const std::string& path) const;  // UTF-8, whatever mark the file begins with
  std::string ReadAllBytes(const std::string& path) const;
  // Makes the folder, too. The file is replaced in one step. Says the path, or nothing after a line in the log.
  std::string Write(const std::string& path, const std::string& content) const;
};
