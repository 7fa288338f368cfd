#pragma once

#include <memory>
#include <string>

#include "engine/draw/Sprite.h"

// Downloaded charts and pictures, each a file of its own in the game's writable folder. Names come from servers: one that is
// more than a plain name, or belongs to a file of the game itself, is refused. A "/" before it is forgiven.
class ImageDownloader {
 public:
  static bool isFileExist(const std::string& name);
  static std::string loadText(const std::string& name);  // empty, after a line in the log, when it can't be read
  static bool writeText(const std::string& name, const std::string& text);
  // A saved PNG, placed by its middle; null, after a line in the log, when the file holds none. Its texture goes with it.
  static std::shared_ptr<Sprite> loadSprite(const std::string& name);
};
