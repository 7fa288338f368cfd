#pragma once

#include "select/CharacterSelect.h"

// The picker of what the player's singer carries while singing. It is shown in the singer's hand.
class WeaponSelect : public CharacterSelect {
 public:
  static constexpr const char* FOLDER = "carried/";

  static const SceneObject* GetWeapon();  // the template of the one in use; nothing before there is one

  static void Describe(Type<WeaponSelect>& type);

 protected:
  Names GetNames() const override;
  Routine OnCellClickCor(Ref<CharacterSelectCell> cell) override;
};
