#pragma once

#include "gameplay/GameController.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballMusicController.h"

// Hopping: the player's notes are platforms on a road, and nothing falls. The opponent sings by itself.
class SkipballGameController : public GameController {
 public:
  Ref<Player> ball;

  SkipballMusicController& Music() const { return static_cast<SkipballMusicController&>(*musicController); }
  float GetHopTime() const;                           // the song time, later by what the player has set
  void OnLanded(Platform& platform, float distance);  // from its middle
  void OnMissed(Platform& platform);

  void PrepareMode() override;
  void HandleTouch() override { ball->HandleSteering(); }
  void Revival(bool half) override;

  void OnUpdate() override;
  static void Describe(Type<SkipballGameController>& type);

 private:
  void PrepareStage();
  void CutNewStage();
  void FollowState(GameState state);
  void LetOpponentSing();
  void FocusSinger(SkipballNote& note);
  static void Sing(Character& singer, const SkipballNote& note);

  Ref<SceneObject> cutStage;
};
