#pragma once

#include "ads/BannerAds.h"
#include "hud/ResultPanel.h"

// So many hits of one kind, as a bar and a number.
class ResultRow : public Component {
 public:
  Ref<SceneObject> bar;
  Ref<Text> number;

  void Clear();
  void Show(int count, float part);  // of the longest bar

  static void Describe(Type<ResultRow>& type);
};

// How a song went that was sung to its end, and the ways on. In free play a locked song costs an advertisement, for each
// time that it is played.
class ZarboGameResult : public ResultPanel {
 public:
  std::vector<Ref<ResultRow>> rows;  // PERFECT, GOOD, COOL, BAD, missed
  Ref<SceneObject> btnHome, btnNext, btnUnlockAndNext, btnReplay, btnUnlockAndReplay;
  Ref<Text> txtNumAdsRemainCurrentSong, txtNumAdsRemainNextSong;
  Ref<BannerAds> banner;

  virtual void OnClickBtnUnlockAndNext();
  virtual void OnClickBtnReplay();
  virtual void OnClickBtnNext();
  void OnClickBtnHome();
  void OnClickBtnUnlockAndReplay();

  void OnStart() override;
  static void Describe(Type<ZarboGameResult>& type);

 protected:
  virtual void SetupButtons();
  void ClearInfo() override;
  Routine UpdateInfo() override;

 private:
  void ShowBannerAndAskForReview();
};
