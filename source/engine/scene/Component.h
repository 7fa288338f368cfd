#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/base/Type.h"
#include "engine/scene/Routine.h"

class SceneObject;

// The order in which components start if they start in the same frame. Components of equal rank start in the order of the
// scene file. Puppets (animators and particles) are controlled by other components, so they come first, both when components
// start and when they are enabled.
enum class StartRank { PUPPET, SERVICE, CONTROLLER, NORMAL };

// Behaviour of a scene object. The engine calls its hooks in this order:
//
//   OnWake      once, as soon as its object is active: inside the call that adds, copies or shows it, or when its scene
//               begins. All components that are active when a scene begins wake before the first OnStart.
//   OnEnable    each time it becomes active (enabled, with its object and all parents active). Animators and particles come
//               first, so that components shown together with them can control them, whatever their order in the file.
//   OnStart     once, before its first frame as an active component, and before it is first drawn
//   OnFixedUpdate (50 a second), OnUpdate, OnLateUpdate (after routines, tweens and animations)
//   OnDisable   each time it stops being active
//   OnDestroy   once, if OnWake was called
//
// A per-frame hook that a class doesn't override costs nothing. Hooks are public so that StepsOf can see at compile time
// which ones a class overrides. An exception that leaves a hook is logged with the object's path; the frame goes on.
class Component : public Referable {
 public:
  static constexpr StartRank START_RANK = StartRank::NORMAL;  // a subclass may declare its own START_RANK

  Component() = default;
  Component(const Component&) = delete;
  ~Component() override;

  virtual void OnWake() {}
  virtual void OnEnable() {}
  virtual void OnStart() {}
  virtual void OnFixedUpdate() {}
  virtual void OnUpdate() {}
  virtual void OnLateUpdate() {}
  virtual void OnDisable() {}
  virtual void OnDestroy() {}

  virtual void OnPause(bool) {}  // the application goes to the background (true) or returns
  virtual void OnQuit() {}

  virtual void OnPress() {}              // a finger came down on this object's collider
  virtual void OnRelease() {}            // the finger that pressed this object was lifted, anywhere on the screen
  virtual void OnContact(Component&) {}  // this object's collider began to touch the given collider

  SceneObject& Object() const { return *object; }
  std::string Path() const;  // "Game/Canvas/Score (HealthBar)", for log lines
  const TypeInfo& Info() const { return *info; }

  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);
  bool IsActive() const { return isLive; }  // true from OnEnable to OnDisable

  RunningRoutine Run(Routine routine);
  void StopRoutines();

  // Destroys this component at the end of the frame; its object stays.
  void Destroy();
  void DestroyNow();

  enum Step : uint32_t { FIXED_UPDATE = 1, UPDATE = 2, LATE_UPDATE = 4, DRAW = 8 };
  template <class T>
  static constexpr uint32_t StepsOf() {
    return (Overrides<&T::OnFixedUpdate>() ? FIXED_UPDATE : 0u) | (Overrides<&T::OnUpdate>() ? UPDATE : 0u) |
           (Overrides<&T::OnLateUpdate>() ? LATE_UPDATE : 0u) | (IsDrawable<T>() ? DRAW : 0u);
  }

 private:
  friend class SceneObject;
  friend class TreeCopy;
  friend class World;

  bool IsPuppet() const { return info->startRank == static_cast<int>(StartRank::PUPPET); }
  template <auto Hook>
  static constexpr bool Overrides() {
    return !std::is_same_v<decltype(Hook), void (Component::*)()>;
  }
  template <class T>
  static constexpr bool IsDrawable() {
    return requires { &T::OnDraw; };
  }

  SceneObject* object = nullptr;
  const TypeInfo* info = nullptr;
  bool isEnabled = true;
  bool isAwake = false;
  bool isLive = false;
  bool isStarted = false;
  bool isBeingDestroyed = false;
};

// Runs `call`. If it throws, the error is logged with the component's path and TryCall returns false; the frame goes on.
template <class Call>
bool TryCall(const Component& component, Call call) {
  try {
    call();
    return true;
  } catch (const std::exception& error) {
    Log::Error("{}: {}", component.Path(), error.what());
    return false;
  }
}
