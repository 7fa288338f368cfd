#pragma once

#include "ui/TimeCountDown.h"

// Offers a revival to a player whose health has run out, either free or in return for an advertisement. If a rewarded
// interstitial is ready, it starts by itself after a few seconds, unless the player decides first. Otherwise, the offer
// stays until the player decides.
class ReplayGame : public Component {
 public:
  Ref<TimeCountDown> txtCountDown;
  Ref<SceneObject> btnRevival;      // revives the player after an advertisement
  Ref<SceneObject> btnFreeRevival;  // replaces btnRevival if the revival is free

  static bool IsFree();   // true for a new player's first revival since the game was opened, and whenever IsEarly is true
  static bool IsEarly();  // true if the song has only just started

  void ShowAdsRewardToRevival();
  void FreeRevival();
  void Skip();
  void StopCountDown();

  void OnEnable() override;
  void OnUpdate() override;
  void OnDisable() override { StopCountDown(); }
  static void Describe(Type<ReplayGame>& type);

 private:
  void OnCountdownEnd(bool);
};
