#pragma once

#include "luckyitems/LuckyItem.h"

// Comes down the lanes when the player loses health, and changes the lane on the beat. A finger on the line under it catches
// it; then it keeps watch at the health bar.
class LuckyStarItem : public LuckyItem {
 public:
  float speedRate = 2;        // of the notes' speed
  int numBpmChangeLane = 0;   // beats in one lane
  float speedChangeLane = 3;  // world units a second
  float defaultPosY = 10;     // where it sets out

  void Init(const LuckyItemInfo& info) override;
  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<LuckyStarItem>& type);

 protected:
  void TakeUpWork() override;

 private:
  void OnBeatTick(int);
  void ChangeLane();
  float LaneX() const;

  int currentLane = 0;
  int beatCount = 0;
  float fallSpeed = 0;
};

// The help that a lost player has chosen: it sleeps beside the health bar until a finger wakes it.
class LuckyStarBoostItem : public LuckyItem {
 public:
  Ref<SceneObject> iconHand;

  void Init(const LuckyItemInfo& info) override;
  static void Describe(Type<LuckyStarBoostItem>& type);

 protected:
  void TakeUpWork() override;
};
