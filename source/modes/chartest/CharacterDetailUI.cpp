#include "modes/chartest/CharacterDetailUI.h"

#include "songlist/SongUI.h"
#include "state/LevelController.h"

REGISTER_TYPE(CharacterDetailUI);

// Builds new rows only if the singer has changed. Always updates the locks of all rows, because they show the songs'
// prices, which rise with each song that is unlocked.
void CharacterDetailUI::Show(int index, const CharacterData& character) {
  if (std::exchange(charId, index) != index) {
    icon->sprite = character.characterIcon;
    FillRows(character.songIds);
  }
  container->Show();
  for (SongUI* row : listSongContainer->AllBelow<SongUI>()) row->UpdateLockState();
}

void CharacterDetailUI::FillRows(const std::vector<std::string>& songIds) const {
  for (const auto& row : listSongContainer->Children()) row->Destroy();
  int number = 0;
  for (const std::string& id : songIds) {
    const SongPtr song = LevelController::ins->GetSong(id);
    if (!song) {
      Log::Error("{}: there is no song {}, so it is left out of the singer's list", Path(), id);
      continue;
    }
    SceneObject& row = Instantiate(*songUIPrefab, listSongContainer.get());
    row.Need<SongUI>().SetInfo(std::to_string(++number), song);
    row.Show();
  }
}

void CharacterDetailUI::Describe(Type<CharacterDetailUI>& type) {
  type.Field("icon", &CharacterDetailUI::icon)
      .Field("container", &CharacterDetailUI::container)
      .Field("listSongContainer", &CharacterDetailUI::listSongContainer)
      .Field("songUIPrefab", &CharacterDetailUI::songUIPrefab)
      .Action("Hide", &CharacterDetailUI::Hide);
}
