#pragma once

#include "engine/ui/Text.h"
#include "travel/SceneController.h"

// The screen that the game opens on. Behind the loading overlay it prepares what comes next, so that one tap is enough to be
// there: the choice of modes, or for a new player a song at once.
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
  bool isAdWaitOver = false;  // there is an advertisement, or there need not be one
};

class GameVersionInfo : public Component {
 public:
  Ref<Text> gameVersionText;

  void OnStart() override;
  static void Describe(Type<GameVersionInfo>& type);
};
