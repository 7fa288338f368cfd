#pragma once

#include <vector>

#include "engine/ui/Graphic.h"
#include "songs/CustomSongData.h"

// A picture of all the notes of a song, each in its lane, with the first ones at the bottom.
class SongPicture : public Component {
 public:
  std::vector<Ref<Image>> dots;  // one template for each lane

  void Show(const std::vector<CustomSongData::Onset>& notes, float seconds);
  void Reveal(float part);  // shows the notes up to this point of the song: 0 is the start, 1 the end
  void Clear();

  static void Describe(Type<SongPicture>& type) { type.Field("dots", &SongPicture::dots); }

 private:
  std::vector<Ref<SceneObject>> shown;  // the dots, one for each note
  std::vector<float> places;            // the time of each note, from 0 (start of the song) to 1 (end)
};
