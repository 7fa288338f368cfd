#pragma once

#include "engine/Engine.h"
#include "engine/scene/World.h"

// Two ways to have one of something for the whole run. Both are components: one that a scene holds is used, else one is
// made. Callers ask for the instance at each use and keep nothing.

// class GameActivityCenter : public Singleton<GameActivityCenter>
template <class T>
class Singleton : public Component {
 public:
  // Nothing once the game is ending.
  static Ref<T> Instance() {
    if (engine->IsQuitting()) {
      Log::Warning("[Singleton] Instance '{}' already destroyed on application quit. Won't create again - returning null.",
                   TypeName<T>());
      return nullptr;
    }
    if (!instance) FindOrMake();
    return instance;
  }

  // A class with an OnWake of its own is found at its first use.
  void OnWake() override { instance = static_cast<T*>(this); }

 protected:
  virtual void Init() {}  // once, for an instance that was made here

 private:
  static void FindOrMake() {
    const std::vector<T*> found = engine->world.FindAll<T>();
    if (found.size() > 1)
      Log::Error(
          "[Singleton] Something went really wrong  - there should never be more than 1 singleton! Reopening the scene "
          "might "
          "fix it.");
    if (found.empty()) return Make();
    instance = found.front();
    if (found.size() > 1) return;
    Log::Info("[Singleton] Using instance already created: {}", instance->Object().name);
    instance->Object().KeepAcrossScenes();
  }

  static void Make() {
    SceneObject& object = engine->world.Adopt(std::make_unique<SceneObject>("(singleton) " + std::string(TypeName<T>())));
    instance = object.Add<T>();
    instance->Init();
    object.KeepAcrossScenes();
    Log::Info("[Singleton] An instance of {} is needed in the scene, so '{}' was created with KeepAcrossScenes.",
              TypeName<T>(), object.name);
  }

  static inline Ref<T> instance;
};

// class AudioManager2 : public PersistentSingleton<AudioManager2>
//
// There is always one. A second that wakes takes its own component away and leaves its object.
template <class T>
class PersistentSingleton : public Component {
 public:
  static Ref<T> Instance() {
    if (instance) return instance;
    instance = engine->world.Find<T>();
    if (!instance)
      instance = engine->world.Adopt(std::make_unique<SceneObject>(std::string(TypeName<T>()))).template Add<T>();
    instance->Object().KeepAcrossScenes();
    return instance;
  }

  void OnWake() override { EnsureSingleInstance(); }  // a class with more to do calls this first

 protected:
  bool EnsureSingleInstance() {
    if (Instance() == static_cast<T*>(this)) return true;
    Destroy();
    return false;
  }

 private:
  static inline Ref<T> instance;
};
