#pragma once

#include "engine/ui/Graphic.h"
#include "songlist/SongVariantSwitch.h"

// A switch for singing either the player's side of a song or the opponent's.
class SwapCharacterSelect : public SongVariantSwitch {
 public:
  Ref<Image> char1Image, char2Image;
  Ref<SceneObject> gSelect1, gSelect2, gLockChar2;
  bool isSwapCharacter = false;

  SwapCharacterSelect();
  void Init(const SongPtr& newSong);  // shows the song's two singers, and selects the player's side

  static void Describe(Type<SwapCharacterSelect>& type);

 private:
  void Show(bool isSecond, bool isLocked) override;
};
