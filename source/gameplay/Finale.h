#pragma once

#include "engine/scene/SceneObject.h"

// The last note has been sung, and the band plays on for a moment: until the music ends everybody celebrates. It looks the
// same however the song went; the result tells that.
class Finale : public Component {
 public:
  Ref<SceneObject> fireworks;

  void OnUpdate() override;
  static void Describe(Type<Finale>& type) { type.Field("fireworks", &Finale::fireworks); }

 private:
  Routine Celebrate();

  bool hasBegun = false;
};
