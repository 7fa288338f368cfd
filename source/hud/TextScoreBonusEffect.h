#pragma once

#include <string>

#include "core/SceneObjectPool.h"
#include "gameplay/HitRating.h"

// The word that flies up at a hit, with the combo and how early or late it was. It goes back to its pool by itself.
class TextScoreBonusEffect : public Component {
 public:
  void SetPool(SceneObjectPool& home) { pool = &home; }
  void PlayEffectByState(HitRating rating, const std::string& combo, const std::string& offset);

  static void Describe(Type<TextScoreBonusEffect>& type);

 private:
  Routine Finish();
  SceneObjectPool* pool = nullptr;
};
