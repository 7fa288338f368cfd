#pragma once

#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "state/HitRating.h"

// What flies up at a hit: the word for it, the combo, and how early or late it was. After a second it goes back to its pool.
// A template without a container shows the word with one line of text only.
class TextScoreBonusEffect : public Component {
 public:
  Ref<SceneObject> container, ratingContainer, comboContainer;
  Ref<SceneObject> placeBehind;  // where the word makes room for that of the next hit; nothing: it goes
  Ref<SceneObject> gTextPerfect, gTextGood, gTextCool, gTextBad;
  Color colorEffectPerfect, colorEffectGood, colorEffectCool, colorEffectBad;  // of that one line
  Ref<Text> mainText;
  std::vector<Ref<SpriteRenderer>> numSprites;  // the places of the digits, from the left
  std::vector<Ref<Sprite>> numSpritesSource;    // 0 to 9

  void SetPool(SceneObjectPool& home) { pool = &home; }
  void PlayEffectByState(HitRating rating, const std::string& combo, const std::string& offset);

  static void Describe(Type<TextScoreBonusEffect>& type);

 private:
  struct Rise;

  void PlayTextEffect(SceneObject& word, const std::string& combo, const std::string& offset);
  void PlayTextEffect(SceneObject& word, const std::string& text, Color color);
  void ShowWord(SceneObject& word);
  void ShowCombo(const std::string& combo);
  void TakeThePlace() const;
  void StepBack();
  void Finish(const Rise& rise);
  void ReturnToPool();

  SceneObjectPool* pool = nullptr;
  double begun = 0;  // game time
};
