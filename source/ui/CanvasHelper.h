#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Keeps parts of its canvas free of the screen's notches and rounded corners (whole pages, or what stands at an edge), and
// tells when the screen has turned or changed its size. Of several the oldest watches for all.
class CanvasHelper : public Component {
 public:
  static inline Event<> onOrientationChange;  // on phones
  static inline Event<> onResolutionChange;   // elsewhere
  static inline bool isLandscape = false;     // from the first such change on

  static glm::vec2 GetCanvasSize();  // there must be one
  static glm::vec2 GetSafeAreaSize();

  void OnWake() override;
  void OnStart() override { FitSafeAreaPanel(); }
  void OnUpdate() override;
  void OnDestroy() override;
  static void Describe(Type<CanvasHelper>& type) { type.Field("safeAreas", &CanvasHelper::safeAreas); }

  std::vector<Ref<SceneObject>> safeAreas;  // unless told otherwise, the child "SafeArea"

 private:
  struct ScreenState {
    glm::vec2 window;
    glm::vec4 safeArea;
  };
  static ScreenState ReadScreen();
  void FitSafeAreaPanel();

  static inline std::vector<CanvasHelper*> liveInstances;
  static inline ScreenState known{};
};
