#pragma once

#include "engine/scene/Component.h"

enum class LuckyItemType { LuckyStar, LuckyStarItemBoost };

// The interface to lucky items, which float by during a song and help the player who catches them.
class LuckyItemManager : public Component {
 public:
  static inline Ref<LuckyItemManager> ins;  // null in scenes without lucky items

  virtual bool GenerateLuckyItem(LuckyItemType type) = 0;  // depends on chance; false: no item was created
  virtual float GetScoreBoost() const = 0;                 // factor for the score; 1 while no item is active
  virtual bool HandleTouch(float x, float y, float z, bool isNoteDownToUp) = 0;  // true: the touch has caught an item
  virtual bool IsNotLoseHpWhenMissNote() const = 0;
  virtual bool IsNotLoseHpWhenTouchWrong() const = 0;
};
