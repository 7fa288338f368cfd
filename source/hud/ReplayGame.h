#pragma once

#include "ui/TimeCountDown.h"

// Offers a revival to a player whose health ran out: for nothing, or for an advertisement. Where one that shows itself is
// ready it comes after a few seconds, unless the player has decided; else the offer waits.
class ReplayGame : public Component {
 public:
  Ref<TimeCountDown> txtCountDown;
  Ref<SceneObject> btnRevival;      // for an advertisement
  Ref<SceneObject> btnFreeRevival;  // in its place

  static bool IsFree();   // the first one of a new player, and whenever a song has hardly begun
  static bool IsEarly();  // it has hardly begun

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
