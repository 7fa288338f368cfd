#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/Singleton.h"
#include "engine/platform/AdNetwork.h"

// Shows full-screen advertisements of any kind, one at a time. `ended` is called exactly once, even if the network reports
// the end twice or never.
class FullScreenAd : public Singleton<FullScreenAd> {
 public:
  static bool IsShown() { return shown != nullptr; }  // true while an advertisement covers the game

  void Show(AdNetwork& network, AdKind kind, const std::string& placement, Callback<AdResult> ended);

  // Returns true if the player earned a reward that the network reported too late, after `ended` was called with FAILED. The
  // player then gets the next reward without an advertisement. Each late reward counts only once.
  bool TakeLateReward();

  void OnPause(bool isPaused) override;
  static void Describe(Type<FullScreenAd>&) {}

 private:
  // How the advertisement has ended; empty: not reported yet.
  using ReportedResult = std::shared_ptr<const std::optional<AdResult>>;
  Routine AwaitEnd(ReportedResult reported, Callback<AdResult> ended);
  static void UpdateSound();

  static inline Ref<FullScreenAd> shown;
  int lateRewards = 0;
};
