#include "audio/AudioManager2.h"

#include "SoundFiles.h"
#include "TestGame.h"
#include "audio/SoundManager.h"
#include "engine/sound/Sound.h"
#include "engine/ui/Controls.h"

namespace {

class AudioManager2Test : public TestGame {
 protected:
  AudioManager2Test() {
    for (const char* name : {"a", "b", "se_bt_ok"})
      WriteSound(folder / "content/resources/Audio" / (std::string(name) + ".wav"), 2, [](double) { return 0.8; });
  }

  AudioClip* Clip(const std::string& name) { return game->resources.Load<AudioClip>("Audio/" + name); }
  AudioManager2& Manager() { return *AudioManager2::Instance(); }
  float Loudness() { return game->sound.Peak() / 0.8f; }
};

TEST_F(AudioManager2Test, DefaultVolumesAreSavedAndMuteIsUndone) {
  EXPECT_FALSE(Manager().IsMute());
  EXPECT_FLOAT_EQ(game->preferences.GetFloat("MUSIC_VOLUME_KEY"), 0.3f);
  EXPECT_FLOAT_EQ(game->preferences.GetFloat("SFX_VOLUME_KEY"), 0.5f);
  EXPECT_FLOAT_EQ(game->preferences.GetFloat("VOICES_VOLUME_KEY"), 0.5f);
  Manager().ChangeSFXVolume(0.2f);
  Manager().Mute(true);
  EXPECT_TRUE(Manager().IsMute());
  game->preferences.Save();
  Restart();
  Manager().Mute(false);
  EXPECT_FLOAT_EQ(AudioManager2::sfxVolume, 0.2f);
}

TEST_F(AudioManager2Test, NewEffectReplacesFirstOneIfAllSourcesAreBusy) {
  Manager().SetAudioSourceSFXMax(2);
  Manager().PlaySFX("a", "", 0.25f);
  Manager().PlaySFX("b", "Audio/");
  Wait(0.1);
  EXPECT_NEAR(Loudness(), 0.75, 0.001);
  Manager().PlaySFX(Clip("a"));
  Wait(0.1);
  EXPECT_NEAR(Loudness(), 1, 0.001);
  EXPECT_EQ(Manager().audioSourcesSFX.size(), 2u);
  Manager().EffectOn(false);
  Wait(0.1);
  EXPECT_EQ(Loudness(), 0);
  Manager().PlaySFX("absent");
}

TEST_F(AudioManager2Test, MusicCrossFadesAndRepeats) {
  AudioSource& music = Manager().Object().Need<AudioSource>();
  game->sound.SetGroupVolume("Screens", 1);
  Manager().PlayBGMusic("a");
  Wait(0.2);
  EXPECT_LT(Loudness(), 0.3 * 0.3);
  Wait(0.3);
  EXPECT_NEAR(Loudness(), 0.3, 0.001);
  Manager().PlayBGMusic(Clip("a"));
  Wait(0.1);
  EXPECT_NEAR(music.Time(), 0.6, 0.001);

  Manager().PlayBGMusic(Clip("b"));
  Wait(0.1);
  EXPECT_EQ(Manager().GetBgmClip(), Clip("a"));
  game->clock.scale = 0;  // a pause doesn't stop the fade
  Wait(0.7);
  EXPECT_EQ(Manager().GetBgmClip(), Clip("b"));
  EXPECT_NEAR(Loudness(), 0.3, 0.001);
  Wait(3);
  EXPECT_TRUE(music.IsPlaying());  // the music repeats

  Manager().PlayBGMusic(Clip("a"));
  Wait(0.1);
  Manager().StopBGM();
  Wait(1);
  EXPECT_EQ(Loudness(), 0);
  EXPECT_FALSE(music.IsPlaying());
}

TEST_F(AudioManager2Test, InstrumentalTracksAreAsLoudAsMenuMusic) {
  WriteSound(folder / "content/resources/Audio/song_Inst.wav", 2, [](double) { return 0.4; });
  Manager().PlayBGMusic(Clip("a"), false);
  Wait(0.1);
  const float other = Loudness();
  Manager().PlayBGMusic(Clip("song_Inst"));
  Wait(0.7);
  EXPECT_NEAR(Loudness(), other, other * 0.2);
  Manager().PlayBGMusic(Clip("a"));
  Wait(0.7);
  EXPECT_FLOAT_EQ(Loudness(), other);
}

TEST_F(AudioManager2Test, FanfareInterruptsMusicAndStopsWithIt) {
  // This sound is too long to be loaded in advance.
  WriteSound(folder / "content/resources/Audio/fanfare.wav", 3, [](double) { return 0.8; });
  Manager().PlayBGMusic(Clip("a"), false);
  Wait(0.5);
  Manager().PlayFanfare(Clip("fanfare"), 12);
  for (const double moment : {0.1, 0.5, 0.5}) {
    Wait(moment);
    EXPECT_NEAR(Loudness(), 0.5, 0.001);
  }
  Manager().PlayBGMusic(Clip("b"));
  Wait(1);
  EXPECT_EQ(Manager().GetBgmClip(), Clip("b"));

  Manager().PlayFanfare(Clip("fanfare"), 0);
  Wait(4);
  EXPECT_TRUE(Manager().Object().Need<AudioSource>().IsPlaying());
  Manager().PlayFanfare(Clip("fanfare"), 0);
  Wait(0.5);
  Manager().StopBGM();
  Wait(4);
  EXPECT_EQ(Loudness(), 0);

  Manager().PlayBGMusic(Clip("a"), false);
  Manager().EffectOn(false);
  Manager().PlayFanfare(Clip("fanfare"), 0);
  Wait(0.5);
  EXPECT_GT(Loudness(), 0) << "with effects muted, a fanfare must not interrupt the music";
}

TEST_F(AudioManager2Test, EffectsAreInKeyOfFanfare) {
  WriteSound(folder / "content/resources/Audio/fanfare.wav", 2, [](double) { return 0.0; });
  Manager().PlayFanfare(Clip("fanfare"), 12);  // an octave higher, so this fanfare and the first effect last a second
  Manager().PlaySFX("a");
  Wait(0.9);
  EXPECT_GT(Loudness(), 0);
  Wait(0.2);
  EXPECT_EQ(Loudness(), 0);
  Manager().PlaySFX("a");
  Wait(1.9);
  EXPECT_GT(Loudness(), 0);
}

TEST_F(AudioManager2Test, PartOfTheMusicCanRepeat) {
  AudioSource& music = Manager().Object().Need<AudioSource>();
  Manager().PlayBGMusic(Clip("a"), false);
  Manager().SetBGMLoop(true, 0.5f, 0.5f);
  EXPECT_EQ(TakeErrors().size(), 1u);
  Manager().SetBGMLoop(true, 0.5f, 1);
  Wait(0.25);
  for (int i = 0; i < 3; ++i) {
    EXPECT_NEAR(music.Time(), 0.75, 0.05);
    Wait(0.5);
  }
  AudioManager2::bgmISLOOP = 0;
  Wait(0.5);
  EXPECT_FALSE(music.IsPlaying());
}

TEST_F(AudioManager2Test, ButtonsAndHiddenObjectsPlayTheirSounds) {
  SceneObject& screen = Build(R"({"Button": {}, "ButtonSound": {"buttonType": "se_bt_ok"},
      "PlaySoundOnDisable": {"listAudioClip": ["Audio/a"]}})");
  Frames(1);
  screen.Need<Button>().Click();
  Frames(1);
  EXPECT_NEAR(Loudness(), 0.5, 0.001);
  screen.Hide();
  Frames(1);
  EXPECT_NEAR(Loudness(), 1, 0.001);
}

TEST_F(AudioManager2Test, MusicGroupFollowsSavedSetting) {
  for (const auto& [saved, volume] : {std::pair{0, 0.0f}, {1, 1.0f}, {5, 0.0f}}) {
    Restart();
    game->preferences.SetInt("Sound", saved);
    SoundManager& sounds = Build(R"({"SoundManager": {"blip": "Audio/a", "blop": "Audio/b"}})").Need<SoundManager>();
    Frames(1);
    EXPECT_EQ(game->sound.GroupVolume("Music"), volume);
    sounds.Sounds(true);
    EXPECT_EQ(game->sound.GroupVolume("Music"), 1);
    sounds.BitSound();
    Frames(1);
    EXPECT_NEAR(Loudness(), 1, 0.001);
  }
}

}  // namespace
