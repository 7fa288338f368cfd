#pragma once

#include "engine/Engine.h"
#include "engine/scene/World.h"

// Two ways to have one of something for the whole run. Both are components: one that a scene holds is used, else one is
// made. Callers ask for the instance at each use and keep nothing. What many files ask for is compiled once: after the class
// stands `extern template class Singleton<GameActivityCenter>;`, in its .cpp file the same without `extern`.

// class GameActivityCenter : public Singleton<GameActivityCenter>
template <class T>
class Singleton : public Component {
 public:
  static Ref<T> Instance();  // nothing once the game is ending

  // A class with an OnWake of its own is found at its first use.
  void OnWake() override;

 protected:
  virtual void Init();  // once, for an instance that was made here

 private:
  static void FindOrMake();
  static void Make();

  static inline Ref<T> instance;
};

// class AudioManager2 : public PersistentSingleton<AudioManager2>
//
// There is always one. A second that wakes takes its own component away and leaves its object.
template <class T>
class PersistentSingleton : public Component {
 public:
  static Ref<T> Instance();

  void OnWake() override;  // a class with more to do calls this first

 protected:
  bool EnsureSingleInstance();

 private:
  static inline Ref<T> instance;
};

namespace SingletonLog {
void Ending(std::string_view type);
void Several();
void Found(const SceneObject& object);
void Made(std::string_view type, const SceneObject& object);
}  // namespace SingletonLog

template <class T>
Ref<T> Singleton<T>::Instance() {
  if (engine->IsQuitting()) {
    SingletonLog::Ending(TypeName<T>());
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
  if (found.size() > 1) SingletonLog::Several();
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
  SingletonLog::Made(TypeName<T>(), object);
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
