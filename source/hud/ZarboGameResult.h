#pragma once

#include "hud/ResultPanel.h"
#include "songs/Song.h"

// How a song went that was sung to its end, and the ways on. In free play a locked song costs an advertisement, for each
// time that it is played.
class ZarboGameResult : public ResultPanel {
 public:
  Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnReplay, btnUnlockAndReplay;
  Ref<Text> txtNumAdsRemainCurrentSong, txtNumAdsRemainNextSong;

  virtual void OnClickBtnUnlockAndNext();
  virtual void OnClickBtnReplay();
  virtual void OnClickBtnNext();
  void OnClickBtnHome();
  void OnClickBtnUnlockAndReplay();

  void OnStart() override;
  static void Describe(Type<ZarboGameResult>& type);

 protected:
  virtual void SetupButtons();
  Routine UpdateInfo() override;

 private:
  void AskForReview();
  Routine ReplayRoutine();
};
