#pragma once

#include "engine/scene/Callbacks.h"
#include "ui/TimeCountDown.h"

// Offers a revival in return for an advertisement, which starts by itself after a few seconds. The callbacks decide what
// happens after the advertisement.
class RewardFullAutoShow : public Component {
 public:
  Callbacks onAutoRun;  // called when the player has watched the advertisement and earned the revival
  Callbacks onSkip;     // called if the player skips the offer or the advertisement, or if the advertisement fails
  Ref<TimeCountDown> txtCountDown;

  void ShowAdsReward();
  void Skip();

  void OnEnable() override;
  void OnUpdate() override;
  void OnDisable() override { txtCountDown->Stop(); }
  static void Describe(Type<RewardFullAutoShow>& type);

 private:
  void OnCountdownEnd(bool);
  void OnAdRewarded();
  void OnNoReward();
};
