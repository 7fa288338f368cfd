#pragma once

#include "gameplay/GameController.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballMusicController.h"

// Hopping: the player's notes are platforms on a road, and nothing falls. The opponent sings by itself.
class SkipballGameController : public GameController {
 public:
  Ref<Player> ball;

  SkipballMusicController& Music() const { return static_cast<SkipballMusicController&>(*musicController); }

  void PrepareMode() override;
  void HandleTouch() override { ball->HandleSteering(); }
  void Revival(bool half) override;

  void OnUpdate() override;
  static void Describe(Type<SkipballGameController>& type);

 private:
  void PrepareStage();
  void FitStage();
  static float WindowAspect();
  void CutNewStage();
  void FollowState(GameState state);
  void OnLanded(Platform& platform, float distance);
  void OnMissed(Platform& platform);
  void RateLanding(float distance);
  void LetOpponentSing();
  void FocusSinger(SkipballNote& note);
  static void Sing(Character& singer, const SkipballNote& note);

  bool isPaused = false;
  Ref<SceneObject> cutStage;
  static constexpr float PHONE = 9 / 16.0f;
  static constexpr float WIDEST = 0.675f;  // if it grew on, the health bar would hide the singers' hats
  float stageAspect = PHONE;               // of the window that the stage is made for
};
