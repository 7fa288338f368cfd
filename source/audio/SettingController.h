#pragma once

#include "audio/Setting.h"
#include "modes/ballhop/SkipballConfig.h"
#include "state/GameConstants.h"

// What a player can set.
class SettingController {
 public:
  using Switch = Setting<bool>;

  static inline Switch isSfxOn{"isSfxOn", true};
  static inline Switch isBgMusicOn{"isBgMusicOn", true};
  static inline Switch isVibration{"isVibration", true};
  static inline Switch isDisplayOpNote{"isDisplayOpNote", true};  // the opponent's notes
  static inline Switch IsShowRating{"is_show_rating", true};
  static inline Switch IsShowCombo{"is_show_combo", true};
  static inline Switch IsShowNoteSplash{"is_show_note_splash", true};
  static inline Switch isFlashLightEnable{"IsFlashLightEnable", true, Switch::Save::AT_ONCE};
  static inline Switch IsShowFPS{"is_show_fps", true};
  static inline Switch IsShowSongLength{"is_show_song_length", true};
  static inline Switch IsShowHUD{"is_show_hud", true};
  static inline Switch IsGunSFXOn{"isGunSFXOn", true};
  static inline Setting<float> timeNoteDelay{"timeNoteDelay", 0};  // milliseconds that notes come later
  static inline Setting<float> PlayerSensitivity{"player_sensitivity", SkipballConfig::DEFAULT_SENSITIVITY,
                                                 Setting<float>::Save::AT_ONCE};
  static inline Setting<int> CurrentNoteDirection{"currentNoteDirection", GameConstants::DEFAULT_NOTE_DIRECTION,
                                                  Setting<int>::Save::AT_ONCE};

  // What is shown during a song
  static bool IsShowRatingStatus() { return IsShowRating && IsShowHUD; }
  static bool IsShowComboStatus() { return IsShowCombo && IsShowHUD; }
  static bool IsShowFPSStatus() { return IsShowFPS && IsShowHUD; }
  static bool IsShowSongLengthStatus() { return IsShowSongLength && IsShowHUD; }

  static void ApplySetting();  // at the start of the game: the device may vibrate or not
};
