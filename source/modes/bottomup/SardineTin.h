#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"

class BoxBase;

// Sardines asleep in their tin. Each snores the notes of its lane: a bubble grows on its mouth, and sets out when it has to.
// So a note can be seen coming for longer than the way to the line would allow.
class SardineTin : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> sardines;  // by lane
  Ref<Sprite> asleep, snoring;
  Ref<SceneObject> lips;  // as high as all their mouths

  void OnLateUpdate() override;  // when notes stand where the song time puts them

  static void Describe(Type<SardineTin>& type);

 private:
  bool Snore(const BoxBase& box) const;
};
