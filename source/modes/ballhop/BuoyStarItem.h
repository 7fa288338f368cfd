#pragma once

#include "luckyitems/LuckyItem.h"

class Platform;

// The starfish of the road: it lies on a platform further on, and keeps watch once the ball has come down there.
class BuoyStarItem : public LuckyItem {
 public:
  int platformsAhead = 5;

  void Init(const LuckyItemInfo& info) override;

  void OnWake() override;
  static void Describe(Type<BuoyStarItem>& type);

 protected:
  void TakeUpWork() override;

 private:
  void OnLanded(Platform& platform, float) { LeavePlatform(platform, true); }
  void OnMissed(Platform& platform) { LeavePlatform(platform, false); }
  void LeavePlatform(const Platform& platform, bool isCaught);

  Ref<Platform> seat;
};
