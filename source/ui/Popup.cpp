#include "ui/Popup.h"

void Popup::showPopup() {
  (popup ? *popup : Object()).Show();
  MoveGuiElement(*showPos);
  isShowing = true;
}

void Popup::hidePopup() {
  MoveGuiElement(*hidePos);
  isShowing = false;
}

void Popup::MoveGuiElement(const SceneObject& place) { Object().position = {place.position.x, place.position.y, 0}; }

Routine Popup::ReShowRoutine() {
  hidePopup();
  co_await Seconds(0.2);
  showPopup();
}

void Popup::Describe(Type<Popup>& type) {
  type.Field("hidePos", &Popup::hidePos)
      .Field("showPos", &Popup::showPos)
      .Field("popup", &Popup::popup)
      .Action("showPopup", &Popup::showPopup)
      .Action("hidePopup", &Popup::hidePopup)
      .Action("ReShow", &Popup::ReShow);
}
REGISTER_TYPE(Popup);
