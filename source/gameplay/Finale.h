#pragma once

#include "engine/scene/SceneObject.h"

// Celebrates the end of a song with fireworks and happy poses, from the last note until the music ends. It is the same for
// good and bad results.
class Finale : public Component {
 public:
  Ref<SceneObject> fireworks;

  void OnUpdate() override;
  static void Describe(Type<Finale>& type) { type.Field("fireworks", &Finale::fireworks); }

 private:
  Routine Celebrate();

  bool hasBegun = false;
};
