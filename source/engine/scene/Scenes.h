#pragma once

#include <memory>
#include <string>

class SceneObject;

// A scene on its way: read in the background, then held until it may begin. Nothing of it wakes before that.
class SceneLoad {
 public:
  float Progress() const { return progress; }  // stops at 0.9 while it is held
  bool IsDone() const { return isDone; }       // the scene has begun, or a newer load took this one's place
  bool mayBegin = true;

 private:
  friend class Scenes;
  std::string name;
  std::unique_ptr<SceneObject> tree;
  float progress = 0;
  bool isDone = false;
};

// Which scene is on. The change happens between two frames: the old scene is destroyed before anything of the new one wakes.
// An unknown name or a file that is no JSON gives a line in the log and leaves the present scene as it is.
class Scenes {
 public:
  Scenes();
  ~Scenes();

  const std::string& Name() const { return name; }
  bool Exists(const std::string& scene) const;
  void Load(const std::string& scene);                                    // at the next frame
  std::shared_ptr<SceneLoad> LoadInBackground(const std::string& scene);  // a newer load drops this one
  bool IsLoading() const { return next != nullptr; }
  bool HasJustBegun() const;  // in the latest frame

  void Step();  // once a frame, by the engine

 private:
  bool Read(SceneLoad& load);
  void Begin(SceneLoad& load);

  std::string name;
  std::shared_ptr<SceneLoad> next;
  uint64_t firstFrame = 0;
};
