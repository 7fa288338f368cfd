#pragma once

#include "modes/duel/TwoBoppelSongUIDetail.h"
#include "songlist/FreePlayController.h"

// The list of songs for a duel. Before a song starts, the players choose who sings which character.
class TwoBoppelSongs : public FreePlayController {
 public:
  Ref<TwoBoppelSongUIDetail> detail;

  void StartRowSong(const SongPtr& song, const RowChoices& choices) override;
  void Play(const SongPtr& song, const RowChoices& choices) { BeginRowSong(song, choices); }

  static void Describe(Type<TwoBoppelSongs>& type);
};
