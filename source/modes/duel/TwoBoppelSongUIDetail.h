#pragma once

#include "engine/ui/Graphic.h"
#include "travel/SceneController.h"

// The panel before a duel, where the players choose who sings which character. The chosen character belongs to the player at
// the bottom of the screen. The other one is shown upside down, for the player opposite.
class TwoBoppelSongUIDetail : public Component {
 public:
  Ref<SceneObject> container;
  Ref<Image> character1, character2;                    // the singer on the player's side, and the one on the opponent's
  Ref<SceneObject> selectCharacter1, selectCharacter2;  // one for each character, shown while that character is chosen

  void Show(const SongPtr& song, const SongRowOptions& options);
  void SelectCharacter1() { Select(true); }
  void SelectCharacter2() { Select(false); }
  void PlaySong();
  void Hide() { container->Hide(); }

  static void Describe(Type<TwoBoppelSongUIDetail>& type);

 private:
  void Select(bool isFirst);

  SongPtr shownSong;  // a copy, because the list's row may show another song by now
  SongRowOptions shownOptions;
};
