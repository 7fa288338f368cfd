#include "modes/ballhop/SkipballSetting.h"

#include "audio/SoundManager.h"
#include "engine/files/Preferences.h"

void SkipballSetting::OnWake() {
  isOn = engine->preferences.GetInt(settingName, 1) == 1;
  Show();
}

void SkipballSetting::ChangeSetting() {
  isOn = !isOn;
  Show();
  engine->preferences.SetInt(settingName, isOn ? 1 : 0);
  SoundManager::Instance()->Sounds(isOn);
}

void SkipballSetting::Show() {
  on->SetActive(isOn);
  off->SetActive(!isOn);
}

void SkipballSetting::Describe(Type<SkipballSetting>& type) {
  type.Field("settingName", &SkipballSetting::settingName)
      .Field("on", &SkipballSetting::on)
      .Field("off", &SkipballSetting::off)
      .Action("ChangeSetting", &SkipballSetting::ChangeSetting);
}
REGISTER_TYPE(SkipballSetting);
