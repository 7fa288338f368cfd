#pragma once

#include "engine/base/Enum.h"
#include "engine/scene/Component.h"

class Button;

// The names of the values are the names of the sound files.
enum class ButtonSoundType { se_bt, se_bt_ok, se_bt_cancel };

template <>
inline constexpr EnumName<ButtonSoundType> ENUM_NAMES<ButtonSoundType>[] = {{ButtonSoundType::se_bt, "se_bt"},
                                                                            {ButtonSoundType::se_bt_ok, "se_bt_ok"},
                                                                            {ButtonSoundType::se_bt_cancel, "se_bt_cancel"}};

// Plays a sound when the button on the same object is clicked.
class ButtonSound : public Component {
 public:
  ButtonSoundType buttonType = ButtonSoundType::se_bt;

  void PlayClickSound();

  void OnStart() override;
  static void Describe(Type<ButtonSound>& type);

 private:
  Ref<Button> button;
};
