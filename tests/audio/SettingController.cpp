#include "audio/SettingController.h"

#include "TestGame.h"
#include "engine/files/Files.h"
#include "engine/outside/Outside.h"

namespace {

class SettingControllerTest : public TestGame {};

TEST_F(SettingControllerTest, ANewPlayerHasEverythingSwitchedOn) {
  for (const auto* setting :
       {&SettingController::isSfxOn, &SettingController::isBgMusicOn, &SettingController::isVibration,
        &SettingController::isDisplayOpNote, &SettingController::IsShowRating, &SettingController::IsShowCombo,
        &SettingController::IsShowNoteSplash, &SettingController::isFlashLightEnable, &SettingController::IsShowFPS,
        &SettingController::IsShowSongLength, &SettingController::IsShowHUD, &SettingController::IsGunSFXOn})
    EXPECT_TRUE(*setting);
  EXPECT_EQ(SettingController::timeNoteDelay, 0);
  EXPECT_FLOAT_EQ(SettingController::PlayerSensitivity, 2.7f);
  EXPECT_EQ(SettingController::CurrentNoteDirection, 0);
}

TEST_F(SettingControllerTest, WithoutTheDisplayNothingOfItIsShown) {
  SettingController::IsShowCombo = false;
  EXPECT_FALSE(SettingController::IsShowComboStatus());
  EXPECT_TRUE(SettingController::IsShowRatingStatus());
  SettingController::IsShowHUD = false;
  EXPECT_FALSE(SettingController::IsShowRatingStatus());
  EXPECT_TRUE(SettingController::IsShowRating);
}

TEST_F(SettingControllerTest, SettingsOutliveTheRun) {
  game->preferences.SetInt("isSfxOn", 2);  // anything above 0 is on
  SettingController::isSfxOn = !SettingController::isSfxOn;
  SettingController::timeNoteDelay = SettingController::timeNoteDelay - 50;
  SettingController::PlayerSensitivity = 3.1f;
  Restart();
  EXPECT_FALSE(SettingController::isSfxOn);
  EXPECT_EQ(game->preferences.GetInt("isSfxOn", 7), 0);
  EXPECT_EQ(SettingController::timeNoteDelay, -50);
  EXPECT_FLOAT_EQ(SettingController::PlayerSensitivity, 3.1f);
}

}  // namespace
