#pragma once

#include "engine/ui/Text.h"
#include "state/Setting.h"
#include "tuning/GameConstants.h"
#include "tuning/SkipballConfig.h"

class CheckBoxAnimation;

// The player's settings, and the panel that changes them.
class SettingController : public Component {
 public:
  using Switch = Setting<bool>;

  static inline Switch isSfxOn{"isSfxOn", true};
  static inline Switch isBgMusicOn{"isBgMusicOn", true};
  static inline Switch isVibration{"isVibration", true};
  static inline Switch isDisplayOpNote{"isDisplayOpNote", true};  // whether the opponent's notes are shown
  static inline Switch IsShowRating{"is_show_rating", true};
  static inline Switch IsShowCombo{"is_show_combo", true};
  static inline Switch IsShowNoteSplash{"is_show_note_splash", true};
  static inline Switch isFlashLightEnable{"IsFlashLightEnable", true};
  static inline Switch IsShowFPS{"is_show_fps", true};
  static inline Switch IsShowSongLength{"is_show_song_length", true};
  static inline Switch IsShowHUD{"is_show_hud", true};
  static inline Switch IsGunSFXOn{"isGunSFXOn", true};
  static inline Setting<float> timeNoteDelay{"timeNoteDelay", 0};  // delay of the notes, in milliseconds
  static inline Setting<float> PlayerSensitivity{"player_sensitivity", SkipballConfig::DEFAULT_SENSITIVITY};
  static inline Setting<int> CurrentNoteDirection{"currentNoteDirection", GameConstants::DEFAULT_NOTE_DIRECTION};

  // True if ratings are shown during a song, which needs both IsShowRating and IsShowHUD. The next three functions work in
  // the same way.
  static bool IsShowRatingStatus() { return IsShowRating && IsShowHUD; }
  static bool IsShowComboStatus() { return IsShowCombo && IsShowHUD; }
  static bool IsShowFPSStatus() { return IsShowFPS && IsShowHUD; }
  static bool IsShowSongLengthStatus() { return IsShowSongLength && IsShowHUD; }

  static void ApplySetting();  // turns the device's vibration on or off; called by the home screen and after each change

  // The elements of the panel. They show the saved settings when the panel first opens. A tap on a check box then calls two
  // functions: OnSfxClick, for example, changes the setting, and CheckBoxAnimation::Toggle shows the change.
  Ref<Text> txtDelayTime, txtSkipballPlayerSensitivity;
  Ref<CheckBoxAnimation> settingSFX, settingMusic, settingVibration, settingOpponentNote, settingShowRating,
      settingShowCombo, settingShowNoteSplash, settingShowFlashLight, settingShowFPS, settingShowSongLength, settingShowHUD,
      settingGunSFX;

  void OnSfxClick();
  void OnBgMusicClick();
  void OnVibrationClick();
  void OnDisPlayOpNoteClick() { Flip(isDisplayOpNote); }
  void OnShowRatingClick() { Flip(IsShowRating); }
  void OnShowComboClick() { Flip(IsShowCombo); }
  void OnShowNoteSplashClick() { Flip(IsShowNoteSplash); }
  void OnShowFlashLightClick() { Flip(isFlashLightEnable); }
  void OnShowFPSClick() { Flip(IsShowFPS); }
  void OnShowSongLengthClick() { Flip(IsShowSongLength); }
  void OnShowHUDClick() { Flip(IsShowHUD); }
  void OnGunSFXClick() { Flip(IsGunSFXOn); }
  void OnNoteDirectionClick() { CurrentNoteDirection = CurrentNoteDirection == 1 ? 0 : 1; }
  void OnAddDelayTime() { ChangeDelayTime(DELAY_STEP); }
  void OnMinusDelayTime() { ChangeDelayTime(-DELAY_STEP); }
  void OnAddSkipballePlayerSensitivity() { ChangeSensitivity(SENSITIVITY_STEP); }
  void OnMinusSkipballPlayerSensitivity() { ChangeSensitivity(-SENSITIVITY_STEP); }

  void OnStart() override { RefreshSettingPanel(); }
  static void Describe(Type<SettingController>& type);

 private:
  static constexpr float DELAY_STEP = 50;
  static constexpr float SENSITIVITY_STEP = 0.1f, LEAST_SENSITIVITY = 0.5f, MOST_SENSITIVITY = 10;

  static void Flip(Switch& setting) { setting = !setting; }
  void RefreshSettingPanel();
  void ShowNumbers();
  void ChangeDelayTime(float by);
  void ChangeSensitivity(float by);
};
