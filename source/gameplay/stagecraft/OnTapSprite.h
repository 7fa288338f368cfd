#pragma once

#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"

// Makes an object of the stage react to taps. In the lower half of the screen, where players touch notes, a tap on such an
// object must not hit a note as well. So notes ignore all touches until the finger is lifted, or the object disappears.
class OnTapSprite : public Component {
 public:
  Callbacks onTap, onTapUp;
  Ref<SceneObject> messageObject;  // an object to notify: OnTapSpriteDown and OnTapSpriteUp of its components are called

  void OnPress() override;
  void OnRelease() override;
  static void Describe(Type<OnTapSprite>& type);

  static bool BlocksNotes();  // true while notes must ignore touches

 private:
  void NotifyMessageObject(const char* action);
};
