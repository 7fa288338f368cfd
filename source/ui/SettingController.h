#pragma once

#include "engine/ui/Text.h"
#include "state/Setting.h"
#include "tuning/GameConstants.h"
#include "tuning/SkipballConfig.h"

class CheckBoxAnimation;

// What a player can set, and the panel where that is done.
class SettingController : public Component {
 public:
  using Switch = Setting<bool>;

  static inline Switch isSfxOn{"isSfxOn", true};
  static inline Switch isBgMusicOn{"isBgMusicOn", true};
  static inline Switch isVibration{"isVibration", true};
  static inline Switch isDisplayOpNote{"isDisplayOpNote", true};  // the opponent's notes
  static inline Switch IsShowRating{"is_show_rating", true};
  static inline Switch IsShowCombo{"is_show_combo", true};
  static inline Switch IsShowNoteSplash{"is_show_note_splash", true};
  static inline Switch isFlashLightEnable{"IsFlashLightEnable", true};
  static inline Switch IsShowFPS{"is_show_fps", true};
  static inline Switch IsShowSongLength{"is_show_song_length", true};
  static inline Switch IsShowHUD{"is_show_hud", true};
  static inline Switch IsGunSFXOn{"isGunSFXOn", true};
  static inline Setting<float> timeNoteDelay{"timeNoteDelay", 0};  // milliseconds that notes come later
  static inline Setting<float> PlayerSensitivity{"player_sensitivity", SkipballConfig::DEFAULT_SENSITIVITY};
  static inline Setting<int> CurrentNoteDirection{"currentNoteDirection", GameConstants::DEFAULT_NOTE_DIRECTION};

  // What is shown during a song
  static bool IsShowRatingStatus() { return IsShowRating && IsShowHUD; }
  static bool IsShowComboStatus() { return IsShowCombo && IsShowHUD; }
  static bool IsShowFPSStatus() { return IsShowFPS && IsShowHUD; }
  static bool IsShowSongLengthStatus() { return IsShowSongLength && IsShowHUD; }

  static void ApplySetting();  // at the start of the game: the device may vibrate or not

  // The panel shows what is saved when it first opens. From then on each tap changes the value here, and turns the box that
  // was tapped: a control calls both.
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
