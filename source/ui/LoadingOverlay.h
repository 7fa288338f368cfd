#pragma once

#include <string>

#include "engine/ui/Text.h"

// Covers the screen while the player waits. The percentage rises by itself to suggest progress, but not beyond the real
// progress of downloads. It stops at 99 until the wait is over. Callers can show a text instead.
class LoadingOverlay : public Component {
 public:
  Ref<Text> loadingText;
  int percent = 0;
  std::string percentSuffix = "%";

  void ShowCustomLoadingText(const std::string& text);

  void OnUpdate() override;
  static void Describe(Type<LoadingOverlay>& type);

 protected:
  void ShowPercent();

  bool isCustomText = false;

 private:
  int percentBefore = 0;  // the value of `percent` when the current download began
};

// Makes an overlay from the template with this name, and keeps it across scenes. If there is no such template, logs an error
// and returns an empty object.
SceneObject& MakeOverlay(const std::string& name);

template <class T>
T& MakeOverlay(const std::string& name) {
  SceneObject& object = MakeOverlay(name);
  T* overlay = object.Get<T>();
  return overlay ? *overlay : object.Add<T>();
}
