#pragma once

#include <filesystem>
#include <functional>
#include <map>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/Json.h"
#include "engine/base/Ref.h"
#include "engine/base/Type.h"
#include "engine/scene/Routine.h"

// The files that the game ships with, by name: "maps/low-tide", "ui/panel", "Audio/clickText". A resource is loaded when it
// is first needed, and then shared until the game ends. A missing one gives null; a broken one gives null and an error in
// the log.
//
// A type that can be loaded names its family of files (`static constexpr std::string_view FAMILY`). The code that reads such
// files registers a loader for the family.
class Resources {
 public:
  // The name of placeholders for missing resources. If a file refers to a picture that doesn't exist, it gets the picture
  // with this name instead. Other families of resources may have such a placeholder, too.
  static constexpr std::string_view MISSING = "missing";

  explicit Resources(std::filesystem::path content);
  ~Resources();

  template <class T>
  T* Load(std::string_view name) {
    return dynamic_cast<T*>(LoadAny(name, T::FAMILY));
  }
  // Loads all resources of a type in `folder` and below, in alphabetical order.
  template <class T>
  std::vector<T*> LoadAll(std::string_view folder) {
    std::vector<T*> all;
    for (const std::string& name : ListNames(folder, T::FAMILY))
      if (T* found = Load<T>(name)) all.push_back(found);
    return all;
  }

  // Reads a text file that the caller parses itself, such as a chart or a dialogue. Returns nothing if there is no such
  // file.
  std::optional<std::string> ReadText(std::string_view name) const;
  // Finds the file of a resource, trying `endings` in order. Nothing if there is no such file, or if the name isn't safe
  // (IsSafeName).
  std::optional<std::filesystem::path> FindFile(std::string_view name,
                                                std::initializer_list<std::string_view> endings) const;
  std::vector<std::string> ListNames(std::string_view folder, std::string_view family) const;

  // Creates a data asset without a file. It lives until the game ends.
  template <class T>
  T& Make() {
    made.push_back(std::make_unique<T>());
    return static_cast<T&>(*made.back());
  }

  // Reads a JSON file. Returns nothing if the file is missing or isn't JSON. A file that isn't JSON is also logged as an
  // error.
  std::optional<Json> ReadJson(std::string_view name, std::string_view ending) const;
  // Returns the JSON of a template, from which objects in scene files and other templates are built. Null if there is no
  // such template.
  const Json* TemplateJson(const std::string& name);
  // The name of the latest object or scene that could not be read, for a message to the player.
  const std::string& LastMissing() const { return lastMissing; }
  void ReportMissing(const std::string& name) { lastMissing = name; }

  using Loader = std::function<std::unique_ptr<Referable>(const std::string& name, Resources& resources)>;
  static void RegisterLoader(std::string_view family, std::string_view ending, Loader loader);
  Referable* LoadAny(std::string_view name, std::string_view family);

 private:
  const std::filesystem::path content;
  std::string lastMissing;
  // The key consists of the kind of resource (FAMILY) and its name, for example "sound:click". The value is null if the file
  // is missing or broken.
  std::map<std::string, std::unique_ptr<Referable>, std::less<>> loaded;
  std::map<std::string, std::optional<Json>> objectFiles;
  std::vector<std::unique_ptr<Referable>> made;
};

// False for names that could lead outside their folder: with "..", a leading "/", a backslash or a control character. Names
// may come from charts and from the network.
bool IsSafeName(std::string_view name);

Referable* LoadResource(const std::string& name, std::string_view family);

// For coroutines (Routine.h): waits for the next frame, and then loads a resource.
//
//   SceneObject* map = co_await LoadLater<SceneObject>("maps/" + id);
template <class T>
class LoadLater : public NextFrame {
 public:
  explicit LoadLater(std::string name) : name(std::move(name)) {}
  T* await_resume() const {
    NextFrame::await_resume();
    return dynamic_cast<T*>(LoadResource(name, T::FAMILY));
  }

 private:
  const std::string name;
};

// Game data that isn't part of a scene: `{ "SongData": { fields } }` in NAME.asset.json.
class DataAsset : public Referable {
 public:
  static constexpr std::string_view FAMILY = "asset";

  std::string name;  // the asset's resource name; empty if code has made it
};
