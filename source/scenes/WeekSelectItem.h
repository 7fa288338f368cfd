#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "songs/Song.h"
#include "stage/Character.h"

// One week on the screen on which players choose a week of the story.
class WeekSelectItem : public Component {
 public:
  std::vector<Ref<Text>> listTrack;  // labels with the names of the week's songs
  Ref<Character> character;          // moves on the beat

  void NameSongs(const Songs& songs);  // writes the songs' names on the labels

  static void Describe(Type<WeekSelectItem>& type);
};
