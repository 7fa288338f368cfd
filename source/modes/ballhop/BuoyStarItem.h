#pragma once

#include "luckyitems/LuckyItem.h"

class Platform;

// The bonus item of the ball-hopping mode: a starfish that lies on one of the next platforms. If the ball lands there, the
// starfish moves up beside the health bar and helps the player for a while. If the ball misses, the starfish disappears.
class BuoyStarItem : public LuckyItem {
 public:
  int platformsAhead = 5;

  void Init(const LuckyItemInfo& info) override;

  void OnWake() override;
  static void Describe(Type<BuoyStarItem>& type);

 protected:
  void AnimateActivation() override;

 private:
  void OnLanded(Platform& platform, float) { LeavePlatform(platform, true); }
  void OnMissed(Platform& platform) { LeavePlatform(platform, false); }
  void LeavePlatform(const Platform& platform, bool isCaught);

  Ref<Platform> seat;
};
