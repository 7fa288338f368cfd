#pragma once

#include <vector>

#include "engine/ui/Text.h"
#include "songs/Song.h"
#include "stage/Character.h"

// What the week panel shows of one week.
class WeekSelectItem : public Component {
 public:
  std::vector<Ref<Text>> listTrack;  // the names of its songs
  Ref<Character> character;          // moves on the beat

  void NameSongs(const Songs& songs);  // each of the two stories has its own

  static void Describe(Type<WeekSelectItem>& type);
};
