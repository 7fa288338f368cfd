#include "modes/duel/TwoBoppelSongs.h"

void TwoBoppelSongs::StartRowSong(const SongPtr& song, const RowChoices& choices) {
  PlayWithNetwork([=, this] {
    if (!isLoadingScene) detail->Show(song, choices);
  });
}

void TwoBoppelSongs::Describe(Type<TwoBoppelSongs>& type) {
  type.Base<FreePlayController>().Field("detail", &TwoBoppelSongs::detail);
}
REGISTER_TYPE(TwoBoppelSongs);
