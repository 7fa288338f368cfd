#pragma once

#include "engine/scene/SceneObject.h"

// A panel that jumps between two places, which two other elements mark.
class Popup : public Component {
 public:
  Ref<SceneObject> hidePos, showPos;
  Ref<SceneObject> popup;  // must be active to be seen; none: this object

  void showPopup();
  void hidePopup();  // stays active where it is hidden
  void ReShow() { Run(ReShowRoutine()); }
  bool isShow() const { return isShowing; }

  static void Describe(Type<Popup>& type);

 private:
  Routine ReShowRoutine();
  void MoveGuiElement(const SceneObject& place);

  bool isShowing = false;
};
