#pragma once

#include "engine/ui/Graphic.h"
#include "travel/SceneController.h"

// Before a duel: who sings whom? The chosen character stands upright, for the person at the lower end of the screen; the
// other one faces whoever sits opposite. The choice stays for the whole run.
class TwoBoppelSongUIDetail : public Component {
 public:
  Ref<SceneObject> container;
  Ref<Image> character1, character2;                    // who is on the player's side, and the opponent
  Ref<SceneObject> selectCharacter1, selectCharacter2;  // seen while that one is chosen

  void Show(const SongPtr& song, const RowChoices& choices);
  void SelectCharacter1() { Select(true); }
  void SelectCharacter2() { Select(false); }
  void PlaySong();
  void Hide() { container->Hide(); }

  static void Describe(Type<TwoBoppelSongUIDetail>& type);

 private:
  void Select(bool isFirst);

  SongPtr shownSong;  // its row may show another one by now
  RowChoices shownChoices;
};
