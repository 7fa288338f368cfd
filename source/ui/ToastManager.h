#pragma once

#include <functional>
#include <string>

#include "core/SceneObjectPool.h"
#include "core/Singleton.h"
#include "engine/ui/Text.h"

// Short lines of text that drift up over the current screen and vanish:
//
//   ToastManager::Instance()->showToast("Unlock song success!");

class IToastOwner {
 public:
  virtual ~IToastOwner() = default;
  virtual void backToCache(SceneObject& toast) = 0;
};

// Toasts appear inside this object, which lies on the canvas of a scene. If there are several holders, the newest is used.
class ToastHolder : public Component {
 public:
  static inline Ref<ToastHolder> Instance;

  void OnWake() override { Instance = this; }
  static void Describe(Type<ToastHolder>&) {}
};

class ToastManager : public Singleton<ToastManager>, public IToastOwner {
 public:
  void showToast(const std::string& text, std::function<void()> onDone = {});
  void backToCache(SceneObject& toast) override;

  static void Describe(Type<ToastManager>&) {}

 private:
  SceneObject* CreateToastObject();

  SceneObjectPool toastPool;
};
extern template class Singleton<ToastManager>;

// A short message at the foot of the screen. This object is its background.
class Toast : public Component {
 public:
  float startPosition = -400;  // y at which the toast appears, in canvas units from the middle of its ToastHolder

  void showToast(IToastOwner& newOwner, const std::string& text, std::function<void()> whenDone);

  static void Describe(Type<Toast>& type);

 private:
  void FitToText(const Text& message);
  void OnComplete();

  Ref<IToastOwner> owner;
  std::function<void()> onDone;
};
