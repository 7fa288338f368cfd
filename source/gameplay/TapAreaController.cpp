#include "gameplay/TapAreaController.h"

REGISTER_TYPE(TapAreaController);

void TapAreaController::SetOrder(const std::vector<Ref<SpriteRenderer>>& pictures, int order) {
  for (const Ref<SpriteRenderer>& picture : pictures) picture->order = order;
}

void TapAreaController::Describe(Type<TapAreaController>& type) {
  type.Field("sNotesLayer1", &TapAreaController::sNotesLayer1).Field("sNotesLayer2", &TapAreaController::sNotesLayer2);
}
