#pragma once

#include <vector>

#include "engine/scene/Callbacks.h"
#include "engine/ui/Graphic.h"
#include "ui/LoadingOverlay.h"

// Covers every change of scene. Whoever starts one shows it, and the next screen hides it once it has set itself up; it goes
// as soon as the pictures of that screen are there. It comes by itself where a scene begins without it and has to wait for
// them. There is one for the whole run, made at its first use.
class SceneLoading : public LoadingOverlay {
 public:
  static Ref<SceneLoading> Instance();
  static bool IsCovering() { return instance && instance->bg && instance->bg->IsActive(); }

  Ref<SceneObject> bg, content;
  Ref<Image> loadingImage;
  std::vector<Ref<Sprite>> loadingSprites;  // one of them, by chance
  Callbacks onHide;                         // hiding begins
  float animTime = 0.2f;                    // seconds that it takes

  void StartLoading();
  void StartLoadingOverScreen();  // no scene changes: the present screen stays to be seen behind the picture
  void EndLoading();
  Routine PicturesToCome();  // until those of the present screen are there

  void OnWake() override;
  void OnUpdate() override;
  static void Describe(Type<SceneLoading>& type);

 private:
  Routine HideRoutine();
  void SetPanelsActive(bool active);

  static inline Ref<SceneLoading> instance;
};
