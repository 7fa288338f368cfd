#pragma once

#include <string>

// Reads and writes whole files, at any path.
class FileStore {
 public:
  bool Exists(const std::string& path) const;  // false for a folder
  void Delete(const std::string& path) const;
  // Returns the text in UTF-8. If the file has a byte order mark for another encoding, converts the text.
  std::string ReadAllText(const std::string& path) const;
  std::string ReadAllBytes(const std::string& path) const;
  // Creates the folder if necessary, and replaces the file in one step. Returns the path, or an empty text after logging an
  // error.
  std::string Write(const std::string& path, const std::string& content) const;
};
