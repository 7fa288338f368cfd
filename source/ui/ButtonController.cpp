#include "ui/ButtonController.h"

#include "audio/AudioManager2.h"
#include "engine/platform/PlatformServices.h"
#include "engine/ui/Controls.h"
#include "ui/SettingController.h"

void ButtonController::OnStart() { Object().Need<Button>().onClick.added.Add(this, &ButtonController::PlayClickFeedback); }

void ButtonController::PlayClickFeedback() {
  AudioManager2::Instance()->PlaySFX("clickText");
  if (SettingController::isVibration) engine->platform.haptics->Play(Haptics::Pulse::MEDIUM);
}

REGISTER_TYPE(ButtonController);
