#include "select/WeaponSelect.h"

#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "select/PlayerProperty.h"
#include "state/Saved.h"
#include "state/stores/LocalRepositories.h"

REGISTER_TYPE(WeaponSelect);

static constexpr const char* IN_USE = "InUseWeapon";

void WeaponSelect::Describe(Type<WeaponSelect>& type) { type.Base<CharacterSelect>(); }

CharacterSelect::Names WeaponSelect::GetNames() const {
  return {IN_USE, "UnlockWeapon", "Game:WeaponSelect:", "Game:WeaponUnlock:"};
}

const SceneObject* WeaponSelect::GetWeapon() {
  const std::string id = Saved::Text(IN_USE);
  return id.empty() ? nullptr : engine->resources.Load<SceneObject>(FOLDER + id);
}

Routine WeaponSelect::OnCellClickCor(Ref<CharacterSelectCell> cell) {
  co_await ShowModel("chars/" + LocalRepositories::Instance().GetCharacterChoiceStore().InUseCharacter());
  if (!preview) co_return;
  auto* hand = preview->GetBelow<PlayerProperty>();
  const SceneObject* weapon = engine->resources.Load<SceneObject>(FOLDER + cell->characterModel);
  // The warning is Vietnamese for "The character {} has no PlayerProperty".
  if (!hand) Log::Warning("Khong tim thay PlayerProperty cho nhan vat {}", preview->name);
  if (!weapon) Log::Error("Load weapon fail. Please check weapon holder name : {}", cell->characterModel);
  if (hand && weapon) hand->Hold(*weapon);
  Select(*cell);
}
