#pragma once

#include "engine/scene/SceneObject.h"
#include "gameplay/LuckyItemManager.h"

class AudioClip;

template <>
inline constexpr EnumName<LuckyItemType> ENUM_NAMES<LuckyItemType>[] = {
    {LuckyItemType::LuckyStar, "LuckyStar"}, {LuckyItemType::LuckyStarItemBoost, "LuckyStarItemBoost"}};

// The settings of one kind of lucky item.
struct LuckyItemInfo {
  LuckyItemType type = LuckyItemType::LuckyStar;
  int numberItemMax = -1;       // how many can appear in one scene; -1: no limit
  int probabilityActive = 100;  // per cent
  float timeActivating = 8;     // how long a caught item helps, in seconds; the time also runs while the game is paused
  Ref<SceneObject> itemPrefab;

  // Effects while the item is active
  float scoreBoostRate = 0;  // 0.5: 50% more points
  bool isNotLoseHpWhenTouchWrong = false, isNotLoseHPWhenMissNote = false;

  static void Describe(Type<LuckyItemInfo>& type);
};

// A lucky item. It floats by until it is caught or has left the screen. A caught item moves to a place beside the health
// bar, and helps the player for a while.
class LuckyItem : public Component {
 public:
  float offsetTouchX = 2, offsetTouchY = 2;  // world units; how near the finger (x) and the hit line (y) must be for a catch
  Ref<SceneObject> iconOff, iconOn;          // iconOff: shown until the item is caught; iconOn: while it helps the player
  Ref<AudioClip> activateSoundEff;

  LuckyItemInfo itemInfo;

  virtual void Init(const LuckyItemInfo& info);
  void OnActivate();
  void End();  // removes the item from the screen

  bool IsStarted() const { return isStarted; }
  bool IsActivating() const;
  bool IsTouched(glm::vec2 point) const;

  void OnUpdate() override;
  void OnLateUpdate() override;
  static void Describe(Type<LuckyItem>& type);

 protected:
  virtual void AnimateActivation() = 0;
  void StartPulse();
  void OnFinishActivating();

  static glm::vec3 PlaceByHealthBar();  // where a caught item stays: beside the health bar, in world coordinates
  static constexpr float SMALL = 0.5f, LARGE = 0.7f;

  bool isByHealthBar = false;  // true: the item stays beside the health bar, even when the window or the view changes

 private:
  bool isStarted = false, isActivated = false;
  double timeActivated = 0;
};
