#pragma once

#include "engine/scene/Component.h"

enum class LuckyItemType { LuckyStar, LuckyStarItemBoost };

// What a running song asks of the items that float by.
class LuckyItemManager : public Component {
 public:
  static inline Ref<LuckyItemManager> ins;  // nothing in a scene without them

  virtual bool GenerateLuckyItem(LuckyItemType type) = 0;               // true: its own rules have allowed one
  virtual float GetScoreBoost() const = 0;                              // 1 while none is active
  virtual bool HandleTouch(float x, float y, float z, bool upper) = 0;  // true: one was caught there
  virtual bool IsNotLoseHpWhenMissNote() const = 0;
  virtual bool IsNotLoseHpWhenTouchWrong() const = 0;
};
