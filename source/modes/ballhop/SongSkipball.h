#pragma once

#include "engine/Engine.h"
#include "engine/files/Preferences.h"
#include "engine/files/Resources.h"
#include "engine/sound/AudioClip.h"

// A song in the menu of the SongManager: an asset below Songs/, and the stars that the player has earned in it.
class SongSkipball : public DataAsset {
 public:
  Ref<AudioClip> song;
  int BPM = 0;
  int stars = 0;  // 0 to 3

  std::string Title() const { return name.substr(name.rfind('/') + 1); }
  void LoadStars() { stars = engine->preferences.GetInt(Title() + "Stars"); }
  static void Describe(Type<SongSkipball>& type);
};
