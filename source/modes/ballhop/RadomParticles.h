#pragma once

#include "engine/scene/SceneObject.h"

// Shows one of several objects, picked at random when the scene starts.
class RadomParticles : public Component {
 public:
  std::vector<Ref<SceneObject>> gos;

  void OnWake() override;
  static void Describe(Type<RadomParticles>& type) { type.Field("gos", &RadomParticles::gos); }
};
