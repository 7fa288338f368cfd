#pragma once

#include <map>
#include <string>

#include "core/SceneObjectPool.h"

class BoxBase;
class TextScoreBonusEffect;
enum class HitRating;

// Shows a hit: a splash where the note was, and a word for its rating. A stage can replace both.
class HitEffects : public Component {
 public:
  Ref<SceneObject> worldGame;  // parent of the words that show ratings
  Ref<SceneObject> touchEffectTemplate;
  Ref<TextScoreBonusEffect> textScoreBonusEffect;

  void addTouchEffect(const BoxBase& box, glm::vec3 position, int colorId, const SceneObject* effectTemplate);
  void ShowRating(HitRating rating, int combo, const std::string& offset);

  static void Describe(Type<HitEffects>& type);

 private:
  TextScoreBonusEffect& GetTextScoreEffect();
  Routine ReturnToPool(std::string id, Ref<SceneObject> object, float delay);

  std::map<std::string, SceneObjectPool> touchEffectPoolHash;  // by TouchEffect::id
  SceneObjectPool textTouchEffPool;
};
