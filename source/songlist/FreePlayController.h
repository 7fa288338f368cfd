#pragma once

#include "songlist/ListSongController.h"
#include "travel/SceneController.h"

class TabHeader;

// The screen where a song is chosen from the list of a mode. The record that was put on last lies on the turntable.
class FreePlayController : public SceneController {
 public:
  GameMode gameMode = GameMode::FreePlay;  // of this screen
  int headerTabDefault = ListSongController::ALL_SONGS;
  Ref<ListSongController> listSongController;
  Ref<Image> record;

  // Songs that were won elsewhere are presented one after the other.
  Ref<SceneObject> unlockSongScreen;
  Ref<SongUI> unlockSongUI;
  std::vector<std::string> unlockSongList;
  std::string unlockSongID;  // the one that is seen

  void selectListSong(int tab);
  void checkAndShowUnlockSong();
  void hideUnlockSongScreen();
  void OnBackButtonClick() { LoadScene(SCENE_MODE_SELECT); }

  void OnStart() override;
  static void Describe(Type<FreePlayController>& type);

 protected:
  void OnRowSong(const SongPtr& song) override;

 private:
  int selectedTab = -1;
};
