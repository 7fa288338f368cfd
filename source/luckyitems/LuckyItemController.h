#pragma once

#include <vector>

#include "luckyitems/LuckyItem.h"

// Hands out the items of one kind, and takes those that are free again before it makes a new one.
class LuckyItemController : public Component {
 public:
  LuckyItemInfo itemInfo;

  const std::vector<Ref<LuckyItem>>& AllLuckyItems() const { return luckyItems; }
  bool CanGenerateItem() const;  // asks chance
  void GenerateItem();
  virtual int GetActivationProbability() const { return itemInfo.probabilityActive; }  // per cent

  static void Describe(Type<LuckyItemController>& type);

 private:
  LuckyItem& TakeItem();

  std::vector<Ref<LuckyItem>> luckyItems;
  int numberItemGenerated = 0;
};

// The less health there is left, the likelier it comes.
class LuckyStarItemController : public LuckyItemController {
 public:
  int percentHp1 = 0, percentHp2 = 0;  // above the first, and above the second
  int probability_hp1 = 2, probability_hp2 = 5, probability_hp3 = 10;

  int GetActivationProbability() const override;
  static void Describe(Type<LuckyStarItemController>& type);
};

// All kinds of a scene, for the song that is played there.
class LuckyItems : public LuckyItemManager {
 public:
  std::vector<Ref<LuckyItemController>> luckyItemsController;

  bool GenerateLuckyItem(LuckyItemType type) override;
  bool HandleTouch(float x, float y, float z, bool isNoteDownToUp) override;
  float GetScoreBoost() const override;
  bool IsNotLoseHpWhenMissNote() const override;
  bool IsNotLoseHpWhenTouchWrong() const override;

  void OnWake() override { ins = this; }
  void OnStart() override;
  static void Describe(Type<LuckyItems>& type);

 private:
  template <class Test>
  std::vector<LuckyItem*> Items(Test test) const;
  std::vector<LuckyItem*> Activating() const;
};
