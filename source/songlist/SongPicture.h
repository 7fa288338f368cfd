#pragma once

#include <vector>

#include "engine/ui/Graphic.h"
#include "songs/CustomSongData.h"

// A whole song at a glance, as its notes would come: the first ones are the lowest.
class SongPicture : public Component {
 public:
  std::vector<Ref<Image>> dots;  // one for each lane, which are copied

  void Show(const std::vector<CustomSongData::Onset>& notes, float seconds);
  void Reveal(float part);  // of the song, from its beginning
  void Clear();

  static void Describe(Type<SongPicture>& type) { type.Field("dots", &SongPicture::dots); }

 private:
  std::vector<Ref<SceneObject>> shown;  // in the order of the notes
  std::vector<float> places;            // 0 to 1
};
