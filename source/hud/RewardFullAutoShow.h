#pragma once

#include "engine/scene/Callbacks.h"
#include "ui/TimeCountDown.h"

// Offers a revival by an advertisement that shows itself after a few seconds. What its end means is wired in data.
class RewardFullAutoShow : public Component {
 public:
  Callbacks onAutoRun;  // the reward was earned
  Callbacks onSkip;     // it was not: skipped by the player, none to show, failed, or closed too early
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
