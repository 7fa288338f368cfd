#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

// Keeps parts of its canvas (whole pages, or elements at an edge) clear of the screen's notches and rounded corners, and
// raises events when the screen is rotated or resized. If there are several CanvasHelpers, the oldest one watches the screen
// for all.
class CanvasHelper : public Component {
 public:
  static inline Event<> onOrientationChange;  // raised when the screen was rotated; only on phones
  static inline Event<> onResolutionChange;   // raised when the window was resized; not on phones
  static inline bool isLandscape = false;     // only updated when onOrientationChange or onResolutionChange is raised

  static glm::vec2 GetCanvasSize();    // throws if there is no CanvasHelper
  static glm::vec2 GetSafeAreaSize();  // `rect->size` of the first safe area; (0, 0) if that area fills its parent

  void OnWake() override;
  void OnStart() override { FitSafeAreaPanel(); }
  void OnUpdate() override;
  void OnDestroy() override;
  static void Describe(Type<CanvasHelper>& type) { type.Field("safeAreas", &CanvasHelper::safeAreas); }

  std::vector<Ref<SceneObject>> safeAreas;  // the parts to keep clear of notches; default: the child "SafeArea"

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
