#pragma once

#include <vector>

#include "engine/draw/SpriteRenderer.h"

class BoxBase;

// The sleeping sardines at the lower end of the lanes, one for each lane. Before a note rises, it grows as a bubble on a
// sardine's mouth, which gives players more time to see it.
class SardineTin : public Component {
 public:
  std::vector<Ref<SpriteRenderer>> sardines;  // by lane
  Ref<Sprite> asleep, snoring;
  Ref<SceneObject> lips;  // an object at the height of the sardines' mouths

  void OnLateUpdate() override;  // runs after the notes have moved

  static void Describe(Type<SardineTin>& type);

 private:
  bool DrawBubble(const BoxBase& box) const;
};
