#pragma once

#include <vector>

#include "luckyitems/LuckyItem.h"

// Creates the lucky items of one kind, and reuses those that have disappeared.
class LuckyItemController : public Component {
 public:
  LuckyItemInfo itemInfo;

  const std::vector<Ref<LuckyItem>>& AllLuckyItems() const { return luckyItems; }
  bool CanGenerateItem() const;  // depends on chance, so the result may change with each call
  void GenerateItem();
  virtual int GetActivationProbability() const { return itemInfo.probabilityActive; }  // per cent

  static void Describe(Type<LuckyItemController>& type);

 private:
  LuckyItem& TakeItem();

  std::vector<Ref<LuckyItem>> luckyItems;
  int numberItemGenerated = 0;
};

// Creates lucky stars: the less health is left, the more likely one appears.
class LuckyStarItemController : public LuckyItemController {
 public:
  // Above percentHp1 percent of the health, probability_hp1 applies; above percentHp2 percent, probability_hp2; below that,
  // probability_hp3.
  int percentHp1 = 0, percentHp2 = 0;
  int probability_hp1 = 2, probability_hp2 = 5, probability_hp3 = 10;

  int GetActivationProbability() const override;
  static void Describe(Type<LuckyStarItemController>& type);
};

// Creates lucky items of all kinds, and combines the effects of those that the player has caught.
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
