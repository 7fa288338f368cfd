#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"

class Sprite;
class Textures;

// Creates sprites for the pictures that the build has packed. Each folder has an index.json that lists its pictures:
// "ui/panel", for example, is listed in ui/index.json. The picture "missing" is a check pattern, which replaces pictures
// that don't exist.
class PackedPictures {
 public:
  PackedPictures(std::filesystem::path root, Textures& textures);

  std::unique_ptr<Sprite> Make(const std::string& name);  // null: no such picture

 private:
  struct Folder {
    Json pictures;
    std::vector<int> pages;
  };
  Folder& Open(const std::string& name);
  int PageOf(const std::string& folder, size_t sheet);

  const std::filesystem::path root;
  Textures& textures;
  std::map<std::string, Folder> folders;
};
