#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"

class Animator;
class GameOverController;
class HealthBar;

// What lies over a running song: score line, bars and count-down (GameUI.cpp), and the panels that follow the song
// (GameUIEnding.cpp). It decides nothing about the play itself: it says what the player wants.
class GameUI : public Component {
 public:
  static inline Ref<GameUI> ins;  // that of the running song

  Event<> onPause, onResume;
  Event<bool> onRevival;  // true: with half of the health
  Event<> onGivenUp;

  Ref<SceneObject> gStartGameCountDown;         // holds the figures
  std::vector<Ref<SceneObject>> listCountDown;  // the last is shown first
  Ref<SceneObject> gReplayScreen;               // offers a revival: with ReplayGame,
  Ref<SceneObject> gReplayAutoScreen;           // or with RewardFullAutoShow
  Ref<Text> textInfo;                           // the score line,
  static constexpr const char* USUAL_INFO =
      "{singer} | {song} | Speed:x{speed}\n Score:{score} | Misses:{misses} | Accuracy:{accuracy}%";
  std::string infoLine = USUAL_INFO;
  Ref<Text> txtScore;            // the score alone, where a screen wants it large
  Ref<SceneObject> gButtonSkip;  // of the stage's own scenes
  Ref<SceneObject> gButtonSkipTutorial;
  std::vector<Ref<SceneObject>> listStartGame;  // shown while the song runs
  Ref<SceneObject> gGameResult, gGameOver, gWeekClear;
  Ref<HealthBar> healthBar;
  Ref<SceneObject> gPause;  // opens by itself when the song was torn

  void StartGameCount();
  void StopGameCount();
  void StartAnimation();  // an opening, ending or lost scene begins: all else makes room for it
  void EndAnimation();    // ... and comes back
  void UpdateScoreInfo();
  void ApplySetting();

  void ShowReplayScreen();
  void HideRevivalOffers();
  void ShowAdsRewardToRevival();
  bool IsAskingForRevival() const { return isAskingForRevival; }  // the advertisement decides
  void ShowGameOverScreen(Animator* customGameOver);              // the stage's own way to show it, if it has one
  void ShowResultScreen();
  void ShowWeekClearScreen();
  bool BeginToLeave();  // of several ways out of one of these panels, the one pressed first counts: false for the others

  void OnPauseButtonClick(Ref<SceneObject> pausePanel);
  void OnPauseScreenPlayButtonClick(Ref<SceneObject> pausePanel);
  void OnPauseScreenExitButtonClick();
  void Revive(bool half);
  void GiveUp();
  void OnBtnReplayClick();
  void OnBtnHomeClick();
  void OnBtnClearWeekClick();

  void OnWake() override;
  void OnStart() override;
  static void Describe(Type<GameUI>& type);

 private:
  GameOverController& GameOver() const;
  std::string FillInfoLine(const std::string& score) const;
  void ApplyHudVisibility();
  void HideStartGame();
  void OnInterrupted();

  Routine CountDownRoutine();
  void ShowCountDownStep(int step);
  Routine GoHomeRoutine();

  void OnNoRevivalAd();

  RunningRoutine countDown;
  bool isLeaving = false;
  bool isAskingForRevival = false;
};
