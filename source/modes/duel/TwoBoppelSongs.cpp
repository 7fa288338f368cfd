#include "modes/duel/TwoBoppelSongs.h"

void TwoBoppelSongs::StartSongFromList(const SongPtr& song, const SongRowOptions& options) {
  PlayWithNetwork([=, this] {
    if (!isLoadingScene) detail->Show(song, options);
  });
}

void TwoBoppelSongs::Describe(Type<TwoBoppelSongs>& type) {
  type.Base<FreePlayController>().Field("detail", &TwoBoppelSongs::detail);
}
REGISTER_TYPE(TwoBoppelSongs);
