#pragma once

#include <memory>
#include <optional>
#include <string>

#include "core/Singleton.h"
#include "engine/outside/AdNetwork.h"

// An advertisement that fills the screen, whatever it is for. There is one at a time. Whoever shows it hears of one end,
// also where the network tells of it twice or forgets to.
class FullScreenAd : public Singleton<FullScreenAd> {
 public:
  static bool IsShown() { return shown != nullptr; }  // it lies over the game, which may run on behind it

  void Show(AdNetwork& network, AdKind kind, const std::string& placement, Answer<AdResult> ended);

  // True once for each reward that was earned, but told of when nobody waited for it any longer: whoever asks for one next
  // need not watch anything.
  bool TakeLateReward();

  static void Describe(Type<FullScreenAd>&) {}

 private:
  using Told = std::shared_ptr<const std::optional<AdResult>>;  // nothing: the network has been silent so far
  Routine AwaitEnd(Told told, Answer<AdResult> ended);

  static inline Ref<FullScreenAd> shown;
  int lateRewards = 0;
};
