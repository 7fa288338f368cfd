#include "modes/bottomup/SardineTin.h"

#include <algorithm>

#include "gameplay/GameController.h"

REGISTER_TYPE(SardineTin);

void SardineTin::OnLateUpdate() {
  std::vector<bool> isSnoring(sardines.size());
  for (const BoxBase* box : GameController::THIS->timeline.BoxesOnTheirWay())
    if (Snore(*box)) isSnoring.at(static_cast<size_t>(box->lane)) = true;
  for (size_t lane = 0; lane < sardines.size(); ++lane) sardines[lane]->sprite = isSnoring[lane] ? snoring : asleep;
}

// True while some of the note is still on the mouth. Below it, its picture waits there and grows.
bool SardineTin::Snore(const BoxBase& box) const {
  constexpr float SECONDS = 0.5f, CLOSING = 0.4f;
  const GameController& game = *GameController::THIS;
  const SceneObject& original = *(box.IsLongNote() ? game.boxSquareLongTemplate : game.boxSquareTemplate);
  const float way = box.Object().WorldPosition().y - lips->WorldPosition().y;
  const float grown = std::clamp(1 + way / (SECONDS * game.timeline.boxSpeed), 0.0f, 1.0f);
  SceneObject& picture = box.icon->Object();
  picture.scale = original.Need<BoxBase>().icon->Object().scale * grown;
  picture.position.y = std::max(-way, 0.0f) / box.Object().scale.y;
  return box.isShowNote && grown > 0 && way < (box.IsLongNote() ? box.sizeY : CLOSING);
}

void SardineTin::Describe(Type<SardineTin>& type) {
  type.Field("sardines", &SardineTin::sardines)
      .Field("asleep", &SardineTin::asleep)
      .Field("snoring", &SardineTin::snoring)
      .Field("lips", &SardineTin::lips);
}
