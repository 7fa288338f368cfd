#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "songs/Song.h"
#include "stage/Character.h"

// An item on the screen where players choose a chapter of the story. The chapters are called weeks.
class WeekSelectItem : public Component {
 public:
  std::vector<Ref<Text>> listTrack;  // labels with the names of the week's songs
  Ref<Character> character;          // moves on the beat

  void NameSongs(const Songs& songs);  // writes the songs' names on the labels

  static void Describe(Type<WeekSelectItem>& type);
};
