#pragma once

#include "engine/scene/SceneObject.h"

// Shows and hides a panel by moving it to one of two places, which are marked by other objects.
class Popup : public Component {
 public:
  Ref<SceneObject> hidePos, showPos;
  Ref<SceneObject> popup;  // activated to show the panel; null: this object

  void showPopup();
  void hidePopup();  // moves the panel away, but leaves it active
  void ReShow() { Run(ReShowRoutine()); }
  bool isShow() const { return isShowing; }

  static void Describe(Type<Popup>& type);

 private:
  Routine ReShowRoutine();
  void MoveGuiElement(const SceneObject& place);

  bool isShowing = false;
};
