#pragma once

#include "engine/scene/SceneObject.h"

// Cross-fades the screen when its object is shown or hidden. Buttons work immediately, even while the picture still fades.
class SoftChange : public Component {
 public:
  bool fadesIn = false;  // false for objects that appear with an animation of their own
  bool fadesOut = true;
  // Only the part of the screen that this element covers fades; null: all of it. Things that move elsewhere would otherwise
  // be seen twice.
  Ref<SceneObject> area;

  void OnEnable() override { Fade(fadesIn); }
  void OnDisable() override { Fade(fadesOut); }
  static void Describe(Type<SoftChange>& type);

 private:
  void Fade(bool isWanted) const;
};
