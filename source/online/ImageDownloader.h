#pragma once

#include <string>

// Downloaded charts and pictures, each a file of its own in the game's writable folder. Names come from servers: one that is
// more than a plain name, or belongs to a file of the game itself, is refused. A "/" before it is forgiven.
class ImageDownloader {
 public:
  static bool isFileExist(const std::string& name);
  static std::string loadText(const std::string& name);  // empty, after a line in the log, when it can't be read
  static bool writeText(const std::string& name, const std::string& text);
};
