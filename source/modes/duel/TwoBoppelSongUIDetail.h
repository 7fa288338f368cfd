#pragma once

#include "engine/ui/Graphic.h"
#include "travel/SceneController.h"

// The panel before a duel, where the players choose who sings which character. The chosen character belongs to the player at
// the bottom of the screen. The other character is shown upside down, for the player opposite.
class TwoBoppelSongUIDetail : public Component {
 public:
  Ref<SceneObject> container;
  Ref<Image> character1, character2;                    // pictures of the player's singer and of the opponent's
  Ref<SceneObject> selectCharacter1, selectCharacter2;  // each marks its character as the chosen one

  void Show(const SongPtr& song, const SongRowOptions& options);
  void SelectCharacter1() { Select(true); }
  void SelectCharacter2() { Select(false); }
  void PlaySong();
  void Hide() { container->Hide(); }

  static void Describe(Type<TwoBoppelSongUIDetail>& type);

 private:
  void Select(bool isFirst);

  SongPtr shownSong;  // kept here, because the list may reuse the song's row for another song
  SongRowOptions shownOptions;
};
