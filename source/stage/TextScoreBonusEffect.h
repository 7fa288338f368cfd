#pragma once

#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/ui/Text.h"
#include "state/HitRating.h"

// The text that appears at a hit: the rating, the combo, and how early or late the hit was. After a second it returns to its
// pool. Without a `container`, it only shows the rating and one line of text.
class TextScoreBonusEffect : public Component {
 public:
  Ref<SceneObject> container, ratingContainer, comboContainer;
  Ref<SceneObject> placeBehind;  // where the rating moves when the same chord has another hit; null: the rating is hidden
  Ref<SceneObject> gTextPerfect, gTextGood, gTextCool, gTextBad;
  // Colors of mainText for each rating. Only used if `container` is null.
  Color colorEffectPerfect, colorEffectGood, colorEffectCool, colorEffectBad;
  Ref<Text> mainText;
  std::vector<Ref<SpriteRenderer>> numSprites;  // the combo's digits, from the left
  std::vector<Ref<Sprite>> numSpritesSource;    // the pictures of 0 to 9

  void SetPool(SceneObjectPool& home) { pool = &home; }
  void PlayEffectByState(HitRating rating, const std::string& combo, const std::string& offset);

  static void Describe(Type<TextScoreBonusEffect>& type);

 private:
  struct Rise;

  void PlayTextEffect(SceneObject& word, const std::string& combo, const std::string& offset);
  void PlayTextEffect(SceneObject& word, const std::string& text, Color color);
  void ShowWord(SceneObject& word);
  void ShowCombo(const std::string& combo);
  void HideOlderEffects() const;
  void MakeRoomForNewer();
  void Finish(const Rise& rise);
  void ReturnToPool();

  SceneObjectPool* pool = nullptr;
  double begun = 0;  // when the effect started, in seconds of game time
};
