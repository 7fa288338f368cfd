#include "ui/ObjectDisplayController.h"

void ObjectDisplayController::Switch(bool isShown) {
  Object().SetActive(isShown);
  for (const auto& object : listObjectsEnable) object->SetActive(isShown);
  for (const auto& object : listObjectsDisable) object->SetActive(!isShown);
}

void ObjectDisplayController::Describe(Type<ObjectDisplayController>& type) {
  type.Field("listObjectsEnable", &ObjectDisplayController::listObjectsEnable)
      .Field("listObjectsDisable", &ObjectDisplayController::listObjectsDisable)
      .Action("Show", &ObjectDisplayController::Show)
      .Action("Hide", &ObjectDisplayController::Hide);
}
REGISTER_TYPE(ObjectDisplayController);
