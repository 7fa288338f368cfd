#pragma once

#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "state/HitRating.h"

// What flies up at a hit: the word for it, and the combo. After a second it goes back to its pool. A template without a
// container shows the combo as one line of text.
class TextScoreBonusEffect : public Component {
 public:
  Ref<SceneObject> container, ratingContainer, comboContainer;
  Ref<SceneObject> gTextPerfect, gTextGood, gTextCool, gTextBad;
  Color colorEffectPerfect, colorEffectGood, colorEffectCool, colorEffectBad;  // of that line
  Ref<Text> mainText;                                                          // which is this
  std::vector<Ref<SpriteRenderer>> numSprites;                                 // the places of the digits, from the left
  std::vector<Ref<Sprite>> numSpritesSource;                                   // 0 to 9

  void SetPool(SceneObjectPool& home) { pool = &home; }
  void PlayEffectByState(HitRating rating, const std::string& combo);

  static void Describe(Type<TextScoreBonusEffect>& type);

 private:
  struct Rise;

  void PlayTextEffect(SceneObject& word, const std::string& combo);
  void PlayTextEffect(SceneObject& word, const std::string& text, Color color);
  void ShowWord(SceneObject& word);
  void ShowCombo(const std::string& combo);
  void StepInFront();
  void Finish(const Rise& rise);
  void ReturnToPool();

  SceneObjectPool* pool = nullptr;
};
