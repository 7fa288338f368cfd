#pragma once

#include "modes/duel/TwoBoppelSongUIDetail.h"
#include "songlist/FreePlayController.h"

// The list of songs for a duel. Before a song starts, the players choose who sings which character.
class TwoBoppelSongs : public FreePlayController {
 public:
  Ref<TwoBoppelSongUIDetail> detail;

  void StartSongFromList(const SongPtr& song, const SongRowOptions& options) override;
  void Play(const SongPtr& song, const SongRowOptions& options) { BeginSongFromList(song, options); }

  static void Describe(Type<TwoBoppelSongs>& type);
};
