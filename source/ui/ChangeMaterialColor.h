#pragma once

#include <vector>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

// Gives a material, and so everything that shares it, a random colour from a list.
class ChangeMaterialColor : public Component {
 public:
  Ref<Material> targetMaterial;
  std::vector<Color> colors;

  void ChangeColor();

  static void Describe(Type<ChangeMaterialColor>& type);
};
