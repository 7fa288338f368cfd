#pragma once

#include "engine/Engine.h"
#include "engine/scene/World.h"

// Two base classes for components of which there is only one. A Singleton that belongs to a scene is destroyed with the
// scene, while a PersistentSingleton stays until the game ends. If the scene has no such component, Instance() creates one,
// which stays until the game ends in both cases. Call Instance() for each use, and don't keep the result.
//
// If many files use a singleton, compile it only once: put `extern template class Singleton<GameActivityCenter>;` after the
// class, and the same line without `extern` in the .cpp.

// A component that exists once: `class GameActivityCenter : public Singleton<GameActivityCenter>`.
template <class T>
class Singleton : public Component {
 public:
  static Ref<T> Instance();  // null once the game is quitting

  // Registers this component as the instance until its scene ends. If a class overrides OnWake without calling this
  // function, the first call of Instance() registers the component instead, and keeps it when the scene changes.
  void OnWake() override;

 protected:
  virtual void Init();  // called once, after Instance() has created the instance

 private:
  static void FindOrMake();
  static void Make();

  static inline Ref<T> instance;
};

// A component that exists once, until the game ends: `class SoundManager : public PersistentSingleton<SoundManager>`.
//
// Instance() never returns null. If the scene contains a second component of this class, that component destroys itself, but
// its object remains.
template <class T>
class PersistentSingleton : public Component {
 public:
  static Ref<T> Instance();

  void OnWake() override;  // an override must call EnsureSingleInstance first

 protected:
  bool EnsureSingleInstance();

 private:
  static inline Ref<T> instance;
};

namespace SingletonLog {
void Quitting(std::string_view type);
void Duplicate();
void Found(const SceneObject& object);
void Created(std::string_view type, const SceneObject& object);
}  // namespace SingletonLog

template <class T>
Ref<T> Singleton<T>::Instance() {
  if (engine->IsQuitting()) {
    SingletonLog::Quitting(TypeName<T>());
    return nullptr;
  }
  if (!instance) FindOrMake();
  return instance;
}

template <class T>
void Singleton<T>::OnWake() {
  instance = static_cast<T*>(this);
}

template <class T>
void Singleton<T>::Init() {}

template <class T>
void Singleton<T>::FindOrMake() {
  const std::vector<T*> found = engine->world.FindAll<T>();
  if (found.size() > 1) SingletonLog::Duplicate();
  if (found.empty()) return Make();
  instance = found.front();
  if (found.size() > 1) return;
  SingletonLog::Found(instance->Object());
  instance->Object().KeepAcrossScenes();
}

template <class T>
void Singleton<T>::Make() {
  SceneObject& object = engine->world.Adopt(std::make_unique<SceneObject>("(singleton) " + std::string(TypeName<T>())));
  instance = object.Add<T>();
  instance->Init();
  object.KeepAcrossScenes();
  SingletonLog::Created(TypeName<T>(), object);
}

template <class T>
Ref<T> PersistentSingleton<T>::Instance() {
  if (instance) return instance;
  instance = engine->world.Find<T>();
  if (!instance) instance = engine->world.Adopt(std::make_unique<SceneObject>(std::string(TypeName<T>()))).template Add<T>();
  instance->Object().KeepAcrossScenes();
  return instance;
}

template <class T>
void PersistentSingleton<T>::OnWake() {
  EnsureSingleInstance();
}

template <class T>
bool PersistentSingleton<T>::EnsureSingleInstance() {
  if (Instance() == static_cast<T*>(this)) return true;
  Destroy();
  return false;
}
