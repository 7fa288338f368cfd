#pragma once

#include "engine/scene/SceneObject.h"

// Cross-fades the screen when its object is shown or hidden. Buttons work immediately, even while the picture still fades.
class SoftChange : public Component {
 public:
  bool fadesIn = false;  // false for objects that appear with an animation of their own
  bool fadesOut = true;
  // The element whose part of the screen fades; null: the whole screen fades. Things that move are seen twice during a fade,
  // so choose an element if the rest of the screen moves.
  Ref<SceneObject> area;

  void OnEnable() override { Fade(fadesIn); }
  void OnDisable() override { Fade(fadesOut); }
  static void Describe(Type<SoftChange>& type);

 private:
  void Fade(bool isWanted) const;
};
