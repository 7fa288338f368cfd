#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"

class Animator;
class GameOverController;
class HealthBar;

// The display over a running song: score line, bars and countdown (GameUI.cpp), and the panels that open when the song ends
// (GameUIEnding.cpp). It raises events for what the player chooses; GameController decides what happens to the song.
class GameUI : public Component {
 public:
  static inline Ref<GameUI> ins;  // the display of the running song

  Event<> onPause, onResume;
  Event<bool> onRevival;  // true: the player gets only half of the health
  Event<> onGivenUp;

  Ref<SceneObject> gStartGameCountDown;         // parent of the countdown's pictures
  std::vector<Ref<SceneObject>> listCountDown;  // the countdown's pictures in reverse order: "Go", 1, 2, 3
  Ref<SceneObject> gReplayScreen;               // the panel that offers a revival (ReplayGame)
  Ref<SceneObject> gReplayAutoScreen;           // a revival panel whose advertisement starts by itself (RewardFullAutoShow)
  Ref<Text> textInfo;                           // the score line
  static constexpr const char* USUAL_INFO =
      "{singer} | {song} | Speed:x{speed}\n Score:{score} | Misses:{misses} | Accuracy:{accuracy}%";
  std::string infoLine = USUAL_INFO;
  Ref<Text> txtScore;            // the score alone, for screens that show it large
  Ref<SceneObject> gButtonSkip;  // skips the stage's intro or ending animation
  Ref<SceneObject> gButtonSkipTutorial;
  std::vector<Ref<SceneObject>> listStartGame;  // shown while the song runs
  Ref<SceneObject> gGameResult, gGameOver, gWeekClear;
  Ref<HealthBar> healthBar;
  Ref<SceneObject> gPause;  // the pause panel; also opens when the sound is interrupted

  void StartGameCount();
  void StopGameCount();
  void StartAnimation();  // hides score line, bars and hit lines while the stage shows an intro or ending animation
  void EndAnimation();    // shows score line, bars and hit lines again; called before the count-in and after a skip
  void UpdateScoreInfo();
  void ApplySetting();

  void ShowReplayScreen();
  void HideRevivalOffers();
  void ShowAdsRewardToRevival();
  bool IsRevivalAdRequested() const { return isRevivalAdRequested; }
  void ShowGameOverScreen(Animator* customGameOver);  // customGameOver: the stage's own animation, or null
  void ShowResultScreen();
  void ShowWeekClearScreen();
  // Called when the player presses a button that ends the scene, such as "home" or "replay". Returns true for the first
  // press, and false for later presses, which must be ignored.
  bool BeginToLeave();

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
  bool isRevivalAdRequested = false;
};
