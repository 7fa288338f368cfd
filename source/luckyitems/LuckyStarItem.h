#pragma once

#include "luckyitems/LuckyItem.h"

// A starfish that may come down the lanes when the player loses health. It changes lanes on the beat. The player catches the
// starfish by tapping its lane while it is near the hit line.
class LuckyStarItem : public LuckyItem {
 public:
  float speedRate = 2;        // speed of the fall, relative to the speed of the notes
  int numBpmChangeLane = 0;   // beats between two changes of lane
  float speedChangeLane = 3;  // sideways speed during a change of lane, in world units a second
  float defaultPosY = 10;     // start height, in world units

  void Init(const LuckyItemInfo& info) override;
  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<LuckyStarItem>& type);

 protected:
  void AnimateActivation() override;

 private:
  void OnBeatTick(int);
  void ChangeLane();
  float LaneX() const;

  int currentLane = 0;
  int beatCount = 0;
  float fallSpeed = 0;
};

// The starfish that a player has chosen as a boost after losing. It sleeps beside the health bar until it is tapped.
class LuckyStarBoostItem : public LuckyItem {
 public:
  Ref<SceneObject> iconHand;

  void Init(const LuckyItemInfo& info) override;
  static void Describe(Type<LuckyStarBoostItem>& type);

 protected:
  void AnimateActivation() override;
};
