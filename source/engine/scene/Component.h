#pragma once

#include <string>

#include "engine/base/Event.h"
#include "engine/base/Log.h"
#include "engine/base/Ref.h"
#include "engine/base/Type.h"
#include "engine/scene/Routine.h"

class SceneObject;

// Who starts before whom when several wait for their first frame; equals start in the order of the file. Puppets, which are
// there to be moved by others, are also enabled first.
enum class StartRank { PUPPET, SERVICE, CONTROLLER, NORMAL };

// Behaviour of a scene object. Its life, in this order:
//
//   OnWake      once, when it exists and its object is active: inside the call that adds or copies it, or with its scene.
//               All wakes of a scene come before its first start.
//   OnEnable    each time when it becomes active (enabled, and its object and all above it active). Animators and particles
//               come first, so whoever is shown together with them can move them, wherever they stand in the file.
//   OnStart     once, before its first frame as an active component, and before it is first drawn
//   OnFixedUpdate (50 a second), OnUpdate, OnLateUpdate (after routines, tweens and animations)
//   OnDisable   each time when it stops being active
//   OnDestroy   once, if it ever woke
//
// A class that does not override a per-frame step costs nothing in the frame. Hooks are public so that the type's
// description can see at compile time which ones a class overrides. An error that leaves a hook is logged with the object's
// path and ends that hook only.
class Component : public Referable {
 public:
  static constexpr StartRank START_RANK = StartRank::NORMAL;  // a class may declare its own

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
  virtual void OnRelease() {}            // that finger was lifted, wherever it is by then
  virtual void OnContact(Component&) {}  // this object's collider began to touch that one

  SceneObject& Object() const { return *object; }
  std::string Path() const;  // "Game/Canvas/Score (HealthBar)", for log lines
  const TypeInfo& Info() const { return *info; }

  bool IsEnabled() const { return isEnabled; }
  void SetEnabled(bool enabled);
  bool IsActive() const { return isLive; }  // between OnEnable and OnDisable

  RunningRoutine Run(Routine routine);
  void StopRoutines();

  // This component alone goes at the end of the frame; its object stays.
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
  bool isDoomed = false;
};

// Errors stop at the edge: whatever leaves the call is logged with the component's path, and the frame goes on.
// False when there was one.
template <class Call>
bool Guard(const Component& component, Call call) {
  try {
    call();
    return true;
  } catch (const std::exception& error) {
    Log::Error("{}: {}", component.Path(), error.what());
    return false;
  }
}
