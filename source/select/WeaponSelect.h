#pragma once

#include "select/CharacterSelect.h"

// The selection screen for the item that the player's singer holds during songs. The preview shows the singer with this
// item.
class WeaponSelect : public CharacterSelect {
 public:
  static constexpr const char* FOLDER = "carried/";

  static const SceneObject* GetWeapon();  // template of the item in use; null if none has been chosen yet

  static void Describe(Type<WeaponSelect>& type);

 protected:
  Names GetNames() const override;
  Routine OnCellClickCor(Ref<CharacterSelectCell> cell) override;
};
