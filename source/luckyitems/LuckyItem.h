#pragma once

#include "engine/scene/SceneObject.h"
#include "gameplay/LuckyItemManager.h"

class AudioClip;

template <>
inline constexpr EnumName<LuckyItemType> ENUM_NAMES<LuckyItemType>[] = {
    {LuckyItemType::LuckyStar, "LuckyStar"}, {LuckyItemType::LuckyStarItemBoost, "LuckyStarItemBoost"}};

// What all items of one kind have in common.
struct LuckyItemInfo {
  LuckyItemType type = LuckyItemType::LuckyStar;
  int numberItemMax = -1;       // in one scene; -1: as many as come
  int probabilityActive = 100;  // per cent
  float timeActivating = 8;     // seconds, whatever the game does meanwhile
  Ref<SceneObject> itemPrefab;

  // What it does in that time
  float scoreBoostRate = 0;  // more points: 0.5 is half as much again
  bool isNotLoseHpWhenTouchWrong = false, isNotLoseHPWhenMissNote = false;

  static void Describe(Type<LuckyItemInfo>& type);
};

// One of them. It is in play until it is caught, or gone; caught, it helps for a while from its post at the health bar, and
// is free for the next time afterwards.
class LuckyItem : public Component {
 public:
  float offsetTouchX = 2, offsetTouchY = 2;  // how far from its middle a finger may be, in world units
  Ref<SceneObject> iconOff, iconOn;          // how it looks before it helps, and then
  Ref<AudioClip> activateSoundEff;

  LuckyItemInfo itemInfo;

  virtual void Init(const LuckyItemInfo& info);
  void OnActivate();
  void End();  // nobody has caught it

  bool IsStarted() const { return isStarted; }
  bool IsActivating() const;
  bool IsTouched(glm::vec2 point) const;

  void OnUpdate() override;
  void OnLateUpdate() override;
  static void Describe(Type<LuckyItem>& type);

 protected:
  virtual void TakeUpWork() = 0;
  void StartPulse();
  void OnFinishActivating();

  static glm::vec3 Post();  // beside the health bar, in the world
  static constexpr float SMALL = 0.5f, LARGE = 0.7f;

  bool isAtPost = false;  // wherever that is by now: the window and the view may change

 private:
  bool isStarted = false, isActivated = false;
  double timeActivated = 0;
};
