#pragma once

#include "ads/BannerAds.h"
#include "hud/ResultPanel.h"

// One row of the result: how many notes got a certain rating, as a bar and a number.
class ResultRow : public Component {
 public:
  Ref<SceneObject> bar;
  Ref<Text> number;

  void Clear();
  void Show(int count, float part);  // part: the bar's length, relative to the longest bar

  static void Describe(Type<ResultRow>& type);
};

// The result panel of a won song, with buttons to play it again, to go on or to go home. In modes that sell songs, the
// player must watch an advertisement for each play of a locked song.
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
