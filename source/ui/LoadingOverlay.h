#pragma once

#include <string>

#include "engine/ui/Text.h"

// What covers a screen while the player waits. Its percentage climbs by itself, as an impression of progress, but never past
// what has come from a server, and stops at 99 until the wait is over. A caller that knows better can write a text of its
// own.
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
  int percentBefore = 0;  // before there was anything on its way from a server
};

// A copy of a packaged overlay that stays across scenes. When it is missing, one line says so, and the game goes on with an
// empty one.
SceneObject& MakeOverlay(const std::string& name);

template <class T>
T& MakeOverlay(const std::string& name) {
  SceneObject& object = MakeOverlay(name);
  T* overlay = object.Get<T>();
  return overlay ? *overlay : object.Add<T>();
}
