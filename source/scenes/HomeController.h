#pragma once

#include "engine/ui/Text.h"
#include "travel/SceneController.h"

// The first screen of the game. While the loading overlay is shown, it loads the next scene in advance, so that a tap opens
// that scene immediately. The next scene is the mode selection. For a new player, it is a song.
class HomeController : public SceneController {
 public:
  void EnterGame();

  void OnStart() override;
  static void Describe(Type<HomeController>& type);

 private:
  Routine PreloadAll();
  Routine PrepareFirstVisit();
  void OnAppOpenAdLoaded();

  bool isLoadFirstMap = false;
  bool isPreloadDone = false;
  bool isAdWaitOver = false;  // the advertisement has been loaded, or none is needed
};

class GameVersionInfo : public Component {
 public:
  Ref<Text> gameVersionText;

  void OnStart() override;
  static void Describe(Type<GameVersionInfo>& type);
};
