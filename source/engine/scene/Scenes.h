#pragma once

#include <memory>
#include <string>

class SceneObject;

// A scene that is being loaded. It is read in one go, but doesn't begin before `mayBegin` is true. Until then no hook of its
// components is called.
class SceneLoad {
 public:
  float Progress() const { return progress; }  // 0 to 1; stays at 0.9 until the scene begins
  bool IsDone() const { return isDone; }       // the scene has begun, can't be read, or was replaced by a newer load
  bool mayBegin = true;

 private:
  friend class Scenes;
  std::string name;
  std::unique_ptr<SceneObject> tree;
  float progress = 0;
  bool isDone = false;
};

// The current scene. A new scene replaces it at the start of a frame: the old one is destroyed before any component of the
// new one wakes. If the new scene doesn't exist or isn't JSON, an error is logged and the old one stays.
class Scenes {
 public:
  Scenes();
  ~Scenes();

  const std::string& Name() const { return name; }
  bool Exists(const std::string& scene) const;
  void Load(const std::string& scene);                           // the scene begins in the next frame
  std::shared_ptr<SceneLoad> Preload(const std::string& scene);  // replaces an earlier load that hasn't finished
  bool IsLoading() const { return next != nullptr; }
  bool HasJustBegun() const;  // true until the scene's second frame begins

  void Step();  // called once a frame by the engine

 private:
  bool Read(SceneLoad& load);
  void Begin(SceneLoad& load);

  std::string name;
  std::shared_ptr<SceneLoad> next;
  uint64_t firstFrame = 0;
};
