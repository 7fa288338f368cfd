#pragma once

#include "engine/ui/Graphic.h"
#include "songs/CharacterConfig.h"

// Lists the songs of one singer.
class CharacterDetailUI : public Component {
 public:
  static inline Ref<CharacterDetailUI> ins;

  int charId = -1;  // index of the singer whose songs are listed; -1: none yet
  Ref<Image> icon;
  Ref<SceneObject> container;  // the panel that is shown and hidden
  Ref<SceneObject> listSongContainer, songUIPrefab;

  void Show(int index, const CharacterData& character);
  void Hide() { container->Hide(); }

  void OnWake() override { ins = this; }
  static void Describe(Type<CharacterDetailUI>& type);

 private:
  void FillRows(const std::vector<std::string>& songIds) const;
};
