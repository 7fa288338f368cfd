#include "modes/duel/TwoBoppelSongUIDetail.h"

#include "core/DisplayUtils.h"
#include "modes/duel/TwoBoppelSongs.h"
#include "state/LevelController.h"

void TwoBoppelSongUIDetail::Show(const SongPtr& song, const SongRowOptions& options) {
  shownSong = song;
  shownOptions = options;
  DisplayUtils::ShowIcon(*character1, options.isSwapCharacter ? song->opCharacterIcon : song->myCharacterIcon);
  DisplayUtils::ShowIcon(*character2, options.isSwapCharacter ? song->myCharacterIcon : song->opCharacterIcon);
  Select(LevelController::ins->isSelectPlayer1);
  container->Show();
}

void TwoBoppelSongUIDetail::Select(bool isFirst) {
  LevelController::ins->isSelectPlayer1 = isFirst;
  selectCharacter1->SetActive(isFirst);
  selectCharacter2->SetActive(!isFirst);
  character1->Object().rotation.z = isFirst ? 0 : 180;
  character2->Object().rotation.z = isFirst ? 180 : 0;
}

void TwoBoppelSongUIDetail::PlaySong() {
  if (shownSong) dynamic_cast<TwoBoppelSongs&>(SceneController::Of(*this)).Play(shownSong, shownOptions);
}

void TwoBoppelSongUIDetail::Describe(Type<TwoBoppelSongUIDetail>& type) {
  type.Field("container", &TwoBoppelSongUIDetail::container)
      .Field("character1", &TwoBoppelSongUIDetail::character1)
      .Field("character2", &TwoBoppelSongUIDetail::character2)
      .Field("selectCharacter1", &TwoBoppelSongUIDetail::selectCharacter1)
      .Field("selectCharacter2", &TwoBoppelSongUIDetail::selectCharacter2)
      .Action("SelectCharacter1", &TwoBoppelSongUIDetail::SelectCharacter1)
      .Action("SelectCharacter2", &TwoBoppelSongUIDetail::SelectCharacter2)
      .Action("PlaySong", &TwoBoppelSongUIDetail::PlaySong)
      .Action("Hide", &TwoBoppelSongUIDetail::Hide);
}
REGISTER_TYPE(TwoBoppelSongUIDetail);
