#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Button;

// Each is the name of its sound.
enum class ButtonSoundType { se_bt, se_bt_ok, se_bt_cancel };

template <>
inline constexpr EnumName<ButtonSoundType> ENUM_NAMES<ButtonSoundType>[] = {{ButtonSoundType::se_bt, "se_bt"},
                                                                            {ButtonSoundType::se_bt_ok, "se_bt_ok"},
                                                                            {ButtonSoundType::se_bt_cancel, "se_bt_cancel"}};

// The sound of the button beside it.
class ButtonSound : public Component {
 public:
  ButtonSoundType buttonType = ButtonSoundType::se_bt;

  void PlayClickSound();

  void OnStart() override;
  static void Describe(Type<ButtonSound>& type);

 private:
  Ref<Button> button;
};
