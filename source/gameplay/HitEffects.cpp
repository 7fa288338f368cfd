#include "gameplay/HitEffects.h"

#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/TouchEffect.h"
#include "stage/MapData.h"
#include "stage/TextScoreBonusEffect.h"
#include "ui/SettingController.h"

REGISTER_TYPE(HitEffects);

static MapData& Stage() { return *MapData::ins; }

// --- splashes --------------------------------------------------------------------------------------------------------

void HitEffects::addTouchEffect(const BoxBase& box, glm::vec3 position, int colorId, const SceneObject* effectTemplate) {
  if (!SettingController::IsShowNoteSplash) return;
  const SceneObject& original = effectTemplate      ? *effectTemplate
                                : Stage().tapEffect ? *Stage().tapEffect
                                                    : *touchEffectTemplate;
  const std::string& id = original.Need<TouchEffect>().id;
  SceneObjectPool& pool = touchEffectPoolHash[id];
  SceneObject* object = pool.GetItem();
  if (!object) {
    object = &Instantiate(original);
    object->Show();  // a copy of a hidden template is hidden too
    pool.Add(*object);
  }
  object->position = position;
  TouchEffect& effect = object->Need<TouchEffect>();
  // In a duel, the splash flies towards the other player.
  effect.SetEffectDirection(NoteTimeline::ins->isTwoBoppelMode && box.board->isNoteDownToUp);
  effect.Play(colorId);
  Run(ReturnToPool(id, *object, effect.time));
}

Routine HitEffects::ReturnToPool(std::string id, Ref<SceneObject> object, float delay) {
  co_await Seconds(delay);
  if (object) touchEffectPoolHash.at(id).ReturnItem(*object);
}

// --- words -----------------------------------------------------------------------------------------------------------

void HitEffects::ShowRating(HitRating rating, int combo, const std::string& offset) {
  GetTextScoreEffect().PlayEffectByState(rating, std::to_string(combo), offset);
}

TextScoreBonusEffect& HitEffects::GetTextScoreEffect() {
  if (SceneObject* used = textTouchEffPool.GetItem()) return used->Need<TextScoreBonusEffect>();
  const Ref<TextScoreBonusEffect>& ofStage = Stage().textScoreBonusEffect;
  TextScoreBonusEffect& effect = Instantiate(ofStage ? *ofStage : *textScoreBonusEffect, worldGame.get());
  effect.Object().Show();
  effect.Object().position = {0, -2, 0};
  effect.Object().scale = glm::vec3(1.3f);
  effect.SetPool(textTouchEffPool);
  textTouchEffPool.Add(effect.Object());
  return effect;
}

void HitEffects::Describe(Type<HitEffects>& type) {
  type.Field("worldGame", &HitEffects::worldGame)
      .Field("touchEffectTemplate", &HitEffects::touchEffectTemplate)
      .Field("textScoreBonusEffect", &HitEffects::textScoreBonusEffect);
}
