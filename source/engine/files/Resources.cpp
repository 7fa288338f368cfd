#include "engine/files/Resources.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/TypedObject.h"
#include "engine/files/Files.h"
#include "engine/scene/SceneFile.h"
#include "engine/scene/SceneObject.h"

namespace fs = std::filesystem;

namespace {

struct Family {
  std::string ending;
  Resources::Loader load;
};

std::map<std::string, Family, std::less<>>& Families() {
  static std::map<std::string, Family, std::less<>> families;
  return families;
}

// Reads data assets. They aren't part of a scene, so they can only refer to other resources.
class AssetReader : public Reader {
 public:
  AssetReader(std::string file, Resources& resources) : Reader(std::move(file)), resources(resources) {}

 protected:
  Referable* FindAny(const std::string& reference, std::string_view family, Accepts accepts,
                     std::string_view wanted) override {
    Referable* found = resources.LoadAny(reference, family);
    if (found && accepts(*found)) return found;
    ReportError(fmt::format("there is no {} \"{}\"", wanted, reference));
    return resources.LoadAny(Resources::MISSING, family);
  }

 private:
  Resources& resources;
};

std::unique_ptr<Referable> LoadAsset(const std::string& name, Resources& resources) {
  const auto json = resources.ReadJson(name, ".asset.json");
  if (!json) return nullptr;
  AssetReader reader(name + ".asset.json", resources);
  std::unique_ptr<Referable> asset = ReadTypedObject(*json, reader);
  if (auto* named = dynamic_cast<DataAsset*>(asset.get())) named->name = name;
  return asset;
}

std::unique_ptr<Referable> LoadObject(const std::string& name, Resources& resources) {
  const Json* json = resources.TemplateJson(name);
  if (!json) return nullptr;
  std::unique_ptr<SceneObject> object = BuildObject(*json, name + ".json");
  if (!json->Has("name")) object->name = name.substr(name.rfind('/') + 1);
  return object;
}

}  // namespace

bool IsSafeName(std::string_view name) {
  if (name.empty() || name.starts_with('/') || name.find('\\') != name.npos) return false;
  if (std::ranges::any_of(name, [](unsigned char c) { return c < 0x20 || c == 0x7f; })) return false;
  return ("/" + std::string(name) + "/").find("/../") == std::string::npos;
}

void Resources::RegisterLoader(std::string_view family, std::string_view ending, Loader loader) {
  Families()[std::string(family)] = {std::string(ending), std::move(loader)};
}

Resources::Resources(fs::path content) : content(std::move(content)) {
  RegisterLoader(DataAsset::FAMILY, ".asset.json", LoadAsset);
  RegisterLoader(SceneObject::FAMILY, ".json", LoadObject);
}

Resources::~Resources() = default;

std::optional<fs::path> Resources::FindFile(std::string_view name, std::initializer_list<std::string_view> endings) const {
  if (!IsSafeName(name)) {
    Log::Error("\"{}\" isn't a valid resource name", name);
    return std::nullopt;
  }
  const bool isTopFolder = name.starts_with("templates/") || name.starts_with("scenes/");
  const fs::path folder = isTopFolder ? content : content / "resources";
  for (const std::string_view ending : endings) {
    fs::path file = folder / name;
    file += ending;
    if (IsFile(file)) return file;
  }
  return std::nullopt;
}

std::optional<std::string> Resources::ReadText(std::string_view name) const {
  const auto file = FindFile(name, {".txt", ".json", ""});
  return file ? ReadFile(*file) : std::nullopt;
}

std::optional<Json> Resources::ReadJson(std::string_view name, std::string_view ending) const {
  const auto file = FindFile(name, {ending});
  const auto text = file ? ReadFile(*file) : std::nullopt;
  if (!text) return std::nullopt;
  try {
    return Json::Parse(*text);
  } catch (const JsonError& error) {
    Log::Error("{}{}: {}", name, ending, error.what());
    return std::nullopt;
  }
}

std::vector<std::string> Resources::ListNames(std::string_view folder, std::string_view family) const {
  const std::string& ending = Families().at(std::string(family)).ending;
  std::vector<std::string> names;
  std::error_code error;
  const fs::path root = content / "resources";
  for (const auto& entry : fs::recursive_directory_iterator(root / folder, error)) {
    const std::string name = fs::relative(entry.path(), root).generic_string();
    if (entry.is_regular_file() && name.ends_with(ending)) names.push_back(name.substr(0, name.size() - ending.size()));
  }
  std::ranges::sort(names);
  return names;
}

const Json* Resources::TemplateJson(const std::string& name) {
  const auto [place, isNew] = objectFiles.try_emplace(name);
  if (isNew) place->second = ReadJson(name, ".json");
  if (isNew && !place->second && IsSafeName(name) && FindFile(name, {".json"})) ReportMissing(name);
  return place->second ? &*place->second : nullptr;
}

Referable* Resources::LoadAny(std::string_view name, std::string_view family) {
  const std::string key = std::string(family) + ":" + std::string(name);
  // While a resource is being loaded, its new entry is null. This prevents endless loading if the resource refers to itself.
  const auto [place, isNew] = loaded.try_emplace(key);
  const auto loader = Families().find(family);
  if (isNew && loader != Families().end()) place->second = loader->second.load(std::string(name), *this);
  return place->second.get();
}

Referable* LoadResource(const std::string& name, std::string_view family) { return engine->resources.LoadAny(name, family); }
