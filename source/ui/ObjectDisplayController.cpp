#include "ui/ObjectDisplayController.h"

#include "engine/Engine.h"
#include "engine/outside/Outside.h"
#include "state/GameConstants.h"

void ObjectDisplayController::Switch(bool isShown) {
  Object().SetActive(isShown);
  for (const auto& object : listObjectsEnable) object->SetActive(isShown);
  for (const auto& object : listObjectsDisable) object->SetActive(!isShown);
}

void ChangeMaterialColor::ChangeColor() {
  if (!colors.empty()) targetMaterial->Set("_Color", engine->random.Pick(colors));
}

void UiUtil::OpenStore() { engine->outside.links->Open(GameConstants::STORE_URL); }

void ObjectDisplayController::Describe(Type<ObjectDisplayController>& type) {
  type.Field("listObjectsEnable", &ObjectDisplayController::listObjectsEnable)
      .Field("listObjectsDisable", &ObjectDisplayController::listObjectsDisable)
      .Action("Show", &ObjectDisplayController::Show)
      .Action("Hide", &ObjectDisplayController::Hide);
}
void ChangeMaterialColor::Describe(Type<ChangeMaterialColor>& type) {
  type.Field("targetMaterial", &ChangeMaterialColor::targetMaterial)
      .Field("colors", &ChangeMaterialColor::colors)
      .Action("ChangeColor", &ChangeMaterialColor::ChangeColor);
}
void UiUtil::Describe(Type<UiUtil>& type) { type.Action("OpenStore", &UiUtil::OpenStore); }

REGISTER_TYPE(ObjectDisplayController);
REGISTER_TYPE(HideOnDisable);
REGISTER_TYPE(ChangeMaterialColor);
REGISTER_TYPE(UiUtil);
