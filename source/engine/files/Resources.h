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

// Everything that the game was packed with, found by name: "maps/low-tide", "ui/panel", "Audio/clickText". A resource is
// loaded when it is first asked for and is then one shared object for the whole run. A missing one gives nothing, without an
// error; a broken one gives a line in the log as well.
//
// A type that can be loaded says which family of files it comes from (`static constexpr std::string_view FAMILY`), and the
// module that knows the family registers its loader.
class Resources {
 public:
  // What data gets in place of a resource that does not exist, if its family has something of this name.
  static constexpr std::string_view MISSING = "missing";

  explicit Resources(std::filesystem::path content);
  ~Resources();

  template <class T>
  T* Load(std::string_view name) {
    return dynamic_cast<T*>(LoadAny(name, T::FAMILY));
  }
  // All data assets of a type whose names begin with the folder, in alphabetical order.
  template <class T>
  std::vector<T*> LoadAll(std::string_view folder) {
    std::vector<T*> all;
    for (const std::string& name : Names(folder, T::FAMILY))
      if (T* found = Load<T>(name)) all.push_back(found);
    return all;
  }

  // Texts that code reads itself: charts, dialogues.
  std::optional<std::string> ReadText(std::string_view name) const;
  // The file of a resource: `endings` are tried in order. Nothing for a name that leads outside, or that does not exist.
  std::optional<std::filesystem::path> FindFile(std::string_view name,
                                                std::initializer_list<std::string_view> endings) const;
  std::vector<std::string> Names(std::string_view folder, std::string_view family) const;

  // A data asset that comes from no file; it lives as long as the run.
  template <class T>
  T& Make() {
    made.push_back(std::make_unique<T>());
    return static_cast<T&>(*made.back());
  }

  // A file that a loader reads itself; nothing, and a line in the log, when it is no JSON.
  std::optional<Json> ReadJson(std::string_view name, std::string_view ending) const;
  // What a template's file says, for building it into another one; null when there is none.
  const Json* ObjectJson(const std::string& name);
  // The latest object or scene that could not be read, for a message to the player.
  const std::string& Missing() const { return missing; }
  void ReportMissing(const std::string& name) { missing = name; }

  using Loader = std::function<std::unique_ptr<Referable>(const std::string& name, Resources& resources)>;
  static void RegisterFamily(std::string_view family, std::string_view ending, Loader loader);
  Referable* LoadAny(std::string_view name, std::string_view family);

 private:
  const std::filesystem::path content;
  std::string missing;
  std::map<std::string, std::unique_ptr<Referable>, std::less<>> loaded;  // by family and name; null: there is none
  std::map<std::string, std::optional<Json>> objectFiles;
  std::vector<std::unique_ptr<Referable>> made;
};

// Names come from data, from charts and from the network. One that could lead outside its folder is no name: with "..",
// a leading "/", a backslash or a control character.
bool IsSafeName(std::string_view name);

Referable* LoadResource(const std::string& name, std::string_view family);

// Loads on a later frame, for routines: `SceneObject* map = co_await LoadLater<SceneObject>("maps/" + id);`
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

// Shared data of the game that is no object of a scene: `{ "SongData": { fields } }` in NAME.asset.json.
class DataAsset : public Referable {
 public:
  static constexpr std::string_view FAMILY = "asset";

  std::string name;  // its resource name; empty for one made in code
};
