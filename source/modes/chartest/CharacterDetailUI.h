#pragma once

#include "engine/ui/Graphic.h"
#include "songs/CharacterConfig.h"

// The songs of one singer, a SongUI each.
class CharacterDetailUI : public Component {
 public:
  static inline Ref<CharacterDetailUI> ins;

  int charId = -1;  // whose rows there are
  Ref<Image> icon;
  Ref<SceneObject> container;  // what is seen of it
  Ref<SceneObject> listSongContainer, songUIPrefab;

  void Show(int index, const CharacterData& character);
  void Hide() { container->Hide(); }

  void OnWake() override { ins = this; }
  static void Describe(Type<CharacterDetailUI>& type);

 private:
  void FillRows(const std::vector<std::string>& songIds) const;
};
