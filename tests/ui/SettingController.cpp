#include "ui/SettingController.h"

#include "TestGame.h"
#include "audio/AudioManager2.h"
#include "engine/platform/PlatformServices.h"
#include "engine/touch/Input.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Element.h"

namespace {

class SettingControllerTest : public TestGame {};

TEST_F(SettingControllerTest, NewPlayerHasAllSwitchesOn) {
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

TEST_F(SettingControllerTest, HidingTheDisplayHidesAllItsParts) {
  SettingController::IsShowCombo = false;
  EXPECT_FALSE(SettingController::IsShowComboStatus());
  EXPECT_TRUE(SettingController::IsShowRatingStatus());
  SettingController::IsShowHUD = false;
  EXPECT_FALSE(SettingController::IsShowRatingStatus());
  EXPECT_TRUE(SettingController::IsShowRating);
}

TEST_F(SettingControllerTest, SettingsAreKeptAfterARestart) {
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

class SettingPanelTest : public TestGame {
 protected:
  SettingPanelTest() : TestGame(true) {}
};

TEST_F(SettingPanelTest, PanelShowsAndChangesTheSavedSettings) {
  SettingController::IsShowCombo = false;
  SceneObject& screen =
      Build(R"({"Canvas": {}, "children": [{"use": "templates/settings", "name": "Settings", "active": true}]})");
  const SceneObject& panel = *screen.Child("Settings/Panel");
  panel.Child("Further")->Show();
  Frames(2);
  const auto find = [&](const std::string& row) -> SceneObject& {
    for (const char* group : {"Rows/", "Further/Notes/", "Further/Screen/"})
      if (SceneObject* found = panel.Child(group + row)) return *found;
    return *panel.Child("Further/Extras/" + row);
  };
  const auto isOn = [&](const std::string& row) { return find(row + "/Box/On").IsActive(); };
  const auto tap = [&](const std::string& button) { find(button).Need<Button>().Click(); };
  EXPECT_FALSE(isOn("Combo"));
  for (const auto& [row, setting] : std::initializer_list<std::pair<const char*, const SettingController::Switch*>>{
           {"Effects", &SettingController::isSfxOn},
           {"Music", &SettingController::isBgMusicOn},
           {"Vibration", &SettingController::isVibration},
           {"OpponentNotes", &SettingController::isDisplayOpNote},
           {"Ratings", &SettingController::IsShowRating},
           {"Combo", &SettingController::IsShowCombo},
           {"Splashes", &SettingController::IsShowNoteSplash},
           {"FlashLight", &SettingController::isFlashLightEnable},
           {"SongLength", &SettingController::IsShowSongLength},
           {"FrameRate", &SettingController::IsShowFPS},
           {"Display", &SettingController::IsShowHUD},
           {"GunSound", &SettingController::IsGunSFXOn}}) {
    const bool before = *setting;
    tap(row);
    EXPECT_EQ(*setting, !before) << row;
    EXPECT_EQ(isOn(row), !before) << row;
  }
  EXPECT_FALSE(game->platform.haptics->isOn);
  EXPECT_EQ(AudioManager2::musicVolume, 0);
  for (int i = 0; i < 3; ++i) tap("Delay/Less");
  EXPECT_EQ(find("Delay/Value").Need<Text>().text, "-150ms");
  for (int i = 0; i < 30; ++i) tap("Sensitivity/Less");
  EXPECT_EQ(find("Sensitivity/Value").Need<Text>().text, "0.5");
  tap("Sensitivity/More");
  EXPECT_FLOAT_EQ(SettingController::PlayerSensitivity, 0.6f);
}

TEST_F(SettingPanelTest, TapAtACheckBoxEdgeDoesNotChangeTheRowBelow) {
  SceneObject& screen =
      Build(R"({"Canvas": {}, "children": [{"use": "templates/settings", "name": "Settings", "active": true}]})");
  screen.Child("Settings/Panel/Further")->Show();
  Wait(1);
  const glm::vec4 box = ScreenRect(*screen.Child("Settings/Panel/Further/Notes/Splashes/Box"));
  game->input.Press(1, {(box.x + box.z) / 2, box.y + 1});
  Frames(1);
  game->input.Lift(1);
  Frames(1);
  EXPECT_FALSE(SettingController::IsShowNoteSplash);
  EXPECT_EQ(SettingController::timeNoteDelay, 0);
}

}  // namespace
