#include "engine/draw/PackedPictures.h"

#include "engine/base/Log.h"
#include "engine/base/Value.h"
#include "engine/draw/Sprite.h"
#include "engine/draw/Textures.h"
#include "engine/files/Files.h"
#include "engine/files/Resources.h"

namespace fs = std::filesystem;

PackedPictures::PackedPictures(fs::path root, Textures& textures) : root(std::move(root)), textures(textures) {
  Resources::RegisterLoader(Sprite::FAMILY, ".svg", [this](const std::string& name, Resources&) { return Make(name); });
}

std::unique_ptr<Sprite> PackedPictures::Make(const std::string& name) {
  auto sprite = std::make_unique<Sprite>();
  sprite->name = name;
  if (name == Resources::MISSING) {
    sprite->page = textures.Placeholder();
    sprite->size = glm::vec2(100);
    return sprite;
  }
  if (!IsSafeName(name)) {
    Log::Error("\"{}\" is not a valid picture name", name);
    return nullptr;
  }
  const size_t slash = name.rfind('/');
  const std::string folder = slash == name.npos ? "" : name.substr(0, slash);
  const Json* entry = Open(folder).pictures.Find(name.substr(slash + 1));
  if (!entry) return nullptr;
  Reader reader(folder + "/index.json", true);
  Value<glm::vec2>::Read((*entry)["size"], sprite->size, reader);
  Value<glm::vec4>::Read((*entry)["place"], sprite->uvRect, reader);
  if (entry->Has("pivot")) Value<glm::vec2>::Read((*entry)["pivot"], sprite->pivot, reader);
  if (entry->Has("border")) Value<glm::vec4>::Read((*entry)["border"], sprite->border, reader);
  sprite->page = PageOf(folder, static_cast<size_t>((*entry)["sheet"].AsInt()));
  return sprite;
}

PackedPictures::Folder& PackedPictures::Open(const std::string& name) {
  const auto [place, isNew] = folders.try_emplace(name);
  Folder& folder = place->second;
  if (!isNew) return folder;
  const fs::path index = root / name / "index.json";
  const auto text = ReadFile(index);
  if (!text) return folder;
  try {
    folder.pictures = Json::Parse(*text)["pictures"];
  } catch (const JsonError& error) {
    Log::Error("{}: {}", index.string(), error.what());
  }
  return folder;
}

int PackedPictures::PageOf(const std::string& name, size_t sheet) {
  std::vector<int>& pages = folders[name].pages;
  while (pages.size() <= sheet) pages.push_back(textures.AddFile(root / name / fmt::format("{}.qoi", pages.size())));
  return pages[sheet];
}
