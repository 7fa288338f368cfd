#pragma once

#include "gameplay/GameController.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballMusicController.h"

// The ball-hopping mode: the player's notes are platforms on a road instead of falling notes. The opponent's notes are sung
// automatically.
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
  void ClipNewStage();
  void FollowState(GameState state);
  void OnLanded(Platform& platform, float distance);
  void OnMissed(Platform& platform);
  void RateLanding(float distance);
  void LetOpponentSing();
  void FocusSinger(SkipballNote& note);
  static void Sing(const Ref<Character>& singer, const SkipballNote& note);

  bool isPaused = false;
  Ref<SceneObject> clippedStage;
  static constexpr float PHONE = 9 / 16.0f;
  static constexpr float WIDEST = 0.675f;  // largest aspect ratio; beyond it, the health bar would hide the singers' hats
  float stageAspect = PHONE;               // the window's aspect ratio that the stage is scaled for
};
