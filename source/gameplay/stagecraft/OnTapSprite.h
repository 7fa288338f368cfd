#pragma once

#include "engine/scene/Callbacks.h"
#include "engine/scene/SceneObject.h"

// Lets a thing of the stage answer a finger on its collider. Low on the screen, where notes are touched, such a finger is
// for the thing alone: the song takes no touches until a finger is lifted from one of them, or that one is gone.
class OnTapSprite : public Component {
 public:
  Callbacks onTap, onTapUp;
  Ref<SceneObject> messageObject;  // its components may have actions OnTapSpriteDown and OnTapSpriteUp, which get this one

  void OnPress() override;
  void OnRelease() override;
  static void Describe(Type<OnTapSprite>& type);

  static bool HoldsBackNotes();  // asked in each frame of a song

 private:
  void Tell(const char* action);
};
