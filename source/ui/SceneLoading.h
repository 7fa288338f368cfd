#pragma once

// The overlay that hides a scene while it is made.
class SceneLoading {
 public:
  static SceneLoading* Instance() {
    static SceneLoading instance;
    return &instance;
  }
  void StartLoading() {}
  void EndLoading() {}
};
