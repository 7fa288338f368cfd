#pragma once

#include <vector>

#include "engine/draw/Material.h"
#include "engine/scene/Component.h"

// Gives everything that shares a material one of some colours, by chance.
class ChangeMaterialColor : public Component {
 public:
  Ref<Material> targetMaterial;
  std::vector<Color> colors;

  void ChangeColor();

  static void Describe(Type<ChangeMaterialColor>& type);
};
