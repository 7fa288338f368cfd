#pragma once

#include "state/stores/PreferenceStore.h"

// Saves which goals of each challenge the player has reached or skipped with an advertisement, and which challenge was
// viewed last.
class ChallengeStore : public PreferenceStore {
 public:
  using Id = const std::string&;

  void SetGotOver(Id challenge, Id goal) { Set(GotOverKey(challenge, goal), 1); }
  bool IsGotOver(Id challenge, Id goal) const { return Get(GotOverKey(challenge, goal), 0) == 1; }
  void SetGotOverByAds(Id challenge, Id goal) { Set(GotOverByAdsKey(challenge, goal), 1); }
  bool IsGotOverByAds(Id challenge, Id goal) const { return Get(GotOverByAdsKey(challenge, goal), 0) == 1; }
  void ClearGotOverByAds(Id challenge, Id goal) { Set(GotOverByAdsKey(challenge, goal), 0); }

  void SetBoatPlace(Id challenge) { Set(PLACE, challenge); }
  std::string GetBoatPlace() const { return Get(PLACE, std::string()); }

 private:
  static constexpr const char* PLACE = "ChallengeStorage_Place";
  static std::string GotOverKey(Id challenge, Id goal) { return "ChallengeStorage_GetOver_" + challenge + "_" + goal; }
  static std::string GotOverByAdsKey(Id challenge, Id goal) {
    return "ChallengeStorage_GetOverByAds_" + challenge + "_" + goal;
  }
};
