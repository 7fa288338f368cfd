#pragma once

#include "songlist/ListSongController.h"
#include "travel/SceneController.h"

class TabHeader;

// The screen with the song list of a mode. It shows the last chosen song as a vinyl record on a turntable.
class FreePlayController : public SceneController {
 public:
  GameMode gameMode = GameMode::FreePlay;  // the mode whose songs are listed
  int headerTabDefault = ListSongController::ALL_SONGS;
  Ref<ListSongController> listSongController;
  Ref<Image> record;

  // A screen that presents newly unlocked songs, one after the other.
  Ref<SceneObject> unlockSongScreen;
  Ref<SongUI> unlockSongUI;
  std::vector<std::string> unlockSongList;
  std::string unlockSongID;  // id of the song that unlockSongScreen shows

  void selectListSong(int tab);
  void checkAndShowUnlockSong();
  void hideUnlockSongScreen();
  void OnBackButtonClick() { LoadScene(SCENE_MODE_SELECT); }

  void OnStart() override;
  static void Describe(Type<FreePlayController>& type);

 protected:
  void OnSongFromList(const SongPtr& song) override;

 private:
  int selectedTab = -1;
};
