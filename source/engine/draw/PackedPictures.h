#pragma once

#include <filesystem>
#include <map>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/Json.h"

class Sprite;
class Textures;

// The pictures that the build has packed, by name: "ui/panel" stands in the index of the folder "ui". They are the resource
// family "sprite"; the name "missing" gives the picture that data gets in place of one that does not exist.
class PackedPictures {
 public:
  PackedPictures(std::filesystem::path root, Textures& textures);

  std::unique_ptr<Sprite> Make(const std::string& name);  // null when there is none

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
