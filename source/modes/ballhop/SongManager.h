#pragma once

#include "engine/ui/Graphic.h"
#include "engine/ui/Text.h"
#include "modes/ballhop/SongSkipball.h"

// A row of the SongManager: a song's name and its stars.
class SongHolder : public Component {
 public:
  Ref<SongSkipball> song;
  Ref<Text> songName;
  std::vector<Ref<Image>> stars;
  Color activeStars, inactiveStars;

  void SetSong(SongSkipball& newSong);
  static void Describe(Type<SongHolder>& type);
};

// A simple song menu, with a row for each SongSkipball.
class SongManager : public Component {
 public:
  Ref<SongHolder> songHolderTemplate;
  Ref<SceneObject> contentHolder;

  void OnWake() override;
  static void Describe(Type<SongManager>& type);
};
