#pragma once

#include <vector>

#include "engine/scene/Callbacks.h"
#include "engine/ui/Graphic.h"
#include "ui/LoadingOverlay.h"

// The loading screen between two scenes. Code that changes the scene calls StartLoading, and the new scene calls EndLoading
// when it is ready. The loading screen disappears once all textures are loaded. If a scene starts without a loading screen
// but still waits for textures, the loading screen appears by itself.
class SceneLoading : public LoadingOverlay {
 public:
  static Ref<SceneLoading> Instance();
  static bool IsCovering() { return instance && instance->bg && instance->bg->IsActive(); }

  Ref<SceneObject> bg, content;
  Ref<Image> loadingImage;
  std::vector<Ref<Sprite>> loadingSprites;  // each loading screen shows one of these, picked at random
  // Until the game's first screen is ready, `start` is shown instead of `notAtStart`.
  Ref<SceneObject> start;
  std::vector<Ref<SceneObject>> notAtStart;
  Callbacks onHide;       // called when the loading screen begins to hide
  float animTime = 0.2f;  // minimum seconds from onHide until the loading screen is gone

  void StartLoading();
  void StartLoadingOverScreen();  // like StartLoading, but without the background, so that the current scene stays visible
  void EndLoading();
  Routine WaitForTextures();  // waits until all textures of the current screen are loaded

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<SceneLoading>& type);

 private:
  Routine HideRoutine();
  void SetPanelsActive(bool active);

  bool isFirstScreenReady = false;

  static inline Ref<SceneLoading> instance;
};
