#include "ui/SettingController.h"

#include <algorithm>
#include <cmath>

#include "audio/AudioManager2.h"
#include "engine/base/Numbers.h"
#include "engine/platform/PlatformServices.h"
#include "ui/CheckBoxAnimation.h"

void SettingController::ApplySetting() { engine->platform.haptics->isOn = isVibration; }

void SettingController::RefreshSettingPanel() {
  const struct {
    const Ref<CheckBoxAnimation>& box;
    const Switch& setting;
  } BOXES[] = {
      {settingSFX, isSfxOn},
      {settingMusic, isBgMusicOn},
      {settingVibration, isVibration},
      {settingOpponentNote, isDisplayOpNote},
      {settingShowRating, IsShowRating},
      {settingShowCombo, IsShowCombo},
      {settingShowNoteSplash, IsShowNoteSplash},
      {settingShowFlashLight, isFlashLightEnable},
      {settingShowFPS, IsShowFPS},
      {settingShowSongLength, IsShowSongLength},
      {settingShowHUD, IsShowHUD},
      {settingGunSFX, IsGunSFXOn},
  };
  for (const auto& [box, setting] : BOXES)
    if (box) box->Init(setting);
  ShowNumbers();
}

void SettingController::ShowNumbers() {
  if (txtDelayTime) txtDelayTime->text = NumberToText(timeNoteDelay) + "ms";
  if (txtSkipballPlayerSensitivity) txtSkipballPlayerSensitivity->text = NumberToText(PlayerSensitivity);
}

void SettingController::OnSfxClick() {
  Flip(isSfxOn);
  AudioManager2::Instance()->EffectOn(isSfxOn);
}

void SettingController::OnBgMusicClick() {
  Flip(isBgMusicOn);
  AudioManager2::Instance()->MusicOn(isBgMusicOn);
}

void SettingController::OnVibrationClick() {
  Flip(isVibration);
  ApplySetting();
}

void SettingController::ChangeDelayTime(float by) {
  timeNoteDelay = timeNoteDelay + by;
  ShowNumbers();
}

void SettingController::ChangeSensitivity(float by) {
  const float wanted = std::clamp(PlayerSensitivity + by, LEAST_SENSITIVITY, MOST_SENSITIVITY);
  PlayerSensitivity = std::nearbyint(wanted * 10) / 10;
  ShowNumbers();
}

void SettingController::Describe(Type<SettingController>& type) {
  type.Field("txtDelayTime", &SettingController::txtDelayTime)
      .Field("settingSFX", &SettingController::settingSFX)
      .Field("settingMusic", &SettingController::settingMusic)
      .Field("settingVibration", &SettingController::settingVibration)
      .Field("settingOpponentNote", &SettingController::settingOpponentNote)
      .Field("settingShowRating", &SettingController::settingShowRating)
      .Field("settingShowCombo", &SettingController::settingShowCombo)
      .Field("settingShowNoteSplash", &SettingController::settingShowNoteSplash)
      .Field("settingShowFlashLight", &SettingController::settingShowFlashLight)
      .Field("settingShowFPS", &SettingController::settingShowFPS)
      .Field("settingShowSongLength", &SettingController::settingShowSongLength)
      .Field("settingShowHUD", &SettingController::settingShowHUD)
      .Field("settingGunSFX", &SettingController::settingGunSFX)
      .Field("txtSkipballPlayerSensitivity", &SettingController::txtSkipballPlayerSensitivity);
  type.Action("OnSfxClick", &SettingController::OnSfxClick)
      .Action("OnBgMusicClick", &SettingController::OnBgMusicClick)
      .Action("OnVibrationClick", &SettingController::OnVibrationClick)
      .Action("OnDisPlayOpNoteClick", &SettingController::OnDisPlayOpNoteClick)
      .Action("OnShowRatingClick", &SettingController::OnShowRatingClick)
      .Action("OnShowComboClick", &SettingController::OnShowComboClick)
      .Action("OnShowNoteSplashClick", &SettingController::OnShowNoteSplashClick)
      .Action("OnShowFlashLightClick", &SettingController::OnShowFlashLightClick)
      .Action("OnShowFPSClick", &SettingController::OnShowFPSClick)
      .Action("OnShowSongLengthClick", &SettingController::OnShowSongLengthClick)
      .Action("OnShowHUDClick", &SettingController::OnShowHUDClick)
      .Action("OnGunSFXClick", &SettingController::OnGunSFXClick)
      .Action("OnNoteDirectionClick", &SettingController::OnNoteDirectionClick)
      .Action("OnAddDelayTime", &SettingController::OnAddDelayTime)
      .Action("OnMinusDelayTime", &SettingController::OnMinusDelayTime)
      .Action("OnAddSkipballePlayerSensitivity", &SettingController::OnAddSkipballePlayerSensitivity)
      .Action("OnMinusSkipballPlayerSensitivity", &SettingController::OnMinusSkipballPlayerSensitivity);
}
REGISTER_TYPE(SettingController);
