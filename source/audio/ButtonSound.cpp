#include "audio/ButtonSound.h"

#include "audio/AudioManager2.h"
#include "engine/scene/SceneObject.h"
#include "engine/ui/Controls.h"

REGISTER_TYPE(ButtonSound);

void ButtonSound::Describe(Type<ButtonSound>& type) { type.Field("buttonType", &ButtonSound::buttonType); }

void ButtonSound::OnStart() {
  button = Object().Need<Button>();
  button->onClick.added.Add(this, &ButtonSound::PlayClickSound);
}

void ButtonSound::PlayClickSound() { AudioManager2::Instance()->PlaySFX(std::string(EnumToName(buttonType))); }
