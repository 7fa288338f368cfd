#include "ui/ChangeMaterialColor.h"

#include "engine/Engine.h"

void ChangeMaterialColor::ChangeColor() {
  if (!colors.empty()) targetMaterial->Set("_Color", engine->random.Pick(colors));
}

void ChangeMaterialColor::Describe(Type<ChangeMaterialColor>& type) {
  type.Field("targetMaterial", &ChangeMaterialColor::targetMaterial)
      .Field("colors", &ChangeMaterialColor::colors)
      .Action("ChangeColor", &ChangeMaterialColor::ChangeColor);
}
REGISTER_TYPE(ChangeMaterialColor);
