#include "songlist/SongPicture.h"

#include "engine/ui/Element.h"

REGISTER_TYPE(SongPicture);

void SongPicture::Show(const std::vector<CustomSongData::Onset>& notes, float seconds) {
  Clear();
  const float height = Object().Extent().y;
  for (const CustomSongData::Onset& note : notes) {
    SceneObject& dot = Instantiate(dots.at(static_cast<size_t>(note.lane))->Object(), &Object());
    places.push_back(note.time / seconds);
    dot.position.y = (places.back() - 0.5f) * height;
    shown.emplace_back(dot);
  }
}

void SongPicture::Reveal(float part) {
  for (size_t i = 0; i < shown.size(); ++i) shown[i]->SetActive(places[i] <= part);
}

void SongPicture::Clear() {
  for (const Ref<SceneObject>& dot : shown) dot->Destroy();
  shown.clear();
  places.clear();
}
