#include "engine/sound/AudioSource.h"

#define AL_ALEXT_PROTOTYPES
#include <AL/alc.h>
#include <AL/alext.h>
#include <gmock/gmock.h>

#include <cmath>

#include "SoundFiles.h"
#include "TestGame.h"
#include "engine/files/Resources.h"
#include "engine/sound/Sound.h"

using testing::ElementsAre;

namespace {

constexpr double LENGTH = 8;

class AudioSourceTest : public TestGame {
 protected:
  AudioSourceTest() {
    WriteTimeSignal(folder / "content/resources/Audio/signal.wav", LENGTH);
    game->sound.Record(true);
    source = Build(R"({"AudioSource": {"clip": "Audio/signal"}})").Get<AudioSource>();
  }

  // Returns the difference in seconds between the source's Time() and the position that was last heard.
  double Apart() { return DifferenceFromSignal(game->sound.Recorded(), source->Time()); }

  Ref<AudioSource> source;
};

// Runs each test twice: with a short sound, which is kept in memory, and with a long one, which is read while it plays.
class AnyAudioSourceTest : public AudioSourceTest, public testing::WithParamInterface<double> {};
INSTANTIATE_TEST_SUITE_P(ShortAndLong, AnyAudioSourceTest, testing::Values(LENGTH, 25));

TEST_P(AnyAudioSourceTest, TimeMatchesThePositionThatIsHeard) {
  WriteTimeSignal(folder / "content/resources/Audio/any.wav", GetParam());
  source->clip = game->resources.Load<AudioClip>("Audio/any");
  struct Case {
    const char* what;
    std::function<void()> act;
    double place;  // seconds; the expected playback position half a second after the call of `act`
  };
  const Case cases[] = {
      {"played", [&] { source->Play(); }, 0.5},
      {"played while playing", [&] { source->Play(); }, 1.0},
      {"moved", [&] { source->SetTime(4); }, 4.5},
      {"faster", [&] { source->pitch = 2; }, 5.5},
      {"slower", [&] { source->pitch = 0.5; }, 5.75},
      {"as usual", [&] { source->pitch = 1; }, 6.25},
      {"hidden", [&] { source->Object().Hide(); }, 6.25},
      {"shown", [&] { source->Object().Show(); }, 6.75},
      {"paused and moved", [&] { source->Pause(), source->SetTime(2); }, 2},
      {"played again", [&] { source->Play(); }, 2.5},
      {"in the background", [&] { game->Pause(true); }, 2.5},
      {"back again", [&] { game->Pause(false); }, 3},
      {"on another device", [&] { game->sound.ChangeDevice(); }, 3.5},
      {"the game stood still for ten seconds", [&] { game->RunFrame(10); }, 3.5 + 1 / 3.0 + 0.5},
  };
  for (const Case& now : cases) {
    SCOPED_TRACE(now.what);
    now.act();
    Wait(0.5);
    EXPECT_NEAR(source->Time(), now.place, 0.0005);
    EXPECT_LT(Apart(), 0.0005);
  }
}

TEST_F(AudioSourceTest, RenderedSoundIsExactlyAsLongAsTheFrames) {
  source->loop = true;
  source->Play();
  double seconds = 0;
  for (int frame = 0; frame < 3600; ++frame) {
    const double length = frame % 600 == 7 ? 0.2 : 1 / 60.0 + (frame % 3 - 1) * 0.0013;
    game->RunFrame(length);
    seconds += length;
  }
  EXPECT_NEAR(game->sound.Recorded().size() / 2.0, seconds * 44100, 1);
  EXPECT_NEAR(source->Time(), std::fmod(seconds, LENGTH), 0.0005);
}

TEST_F(AudioSourceTest, RewindSilentlyIsSilentUntilTheOldPosition) {
  for (const double from : {0.0, 0.3, 5.0}) {
    SCOPED_TRACE(from);
    source->SetTime(from);
    source->RewindSilently(1);
    source->Play();
    EXPECT_NEAR(source->Time(), from - 1, 0.0005);
    Wait(0.5);
    source->Pause();
    Wait(0.5);
    source->Play();
    Wait(0.45);
    EXPECT_EQ(game->sound.Peak(), 0);
    EXPECT_NEAR(source->Time(), from - 0.05, 0.0005);
    Wait(0.1);
    EXPECT_GT(game->sound.Peak(), 0);
    EXPECT_LT(Apart(), 0.0005);
    EXPECT_NEAR(source->Time(), from + 0.05, 0.0005);
    source->Stop();
  }
}

TEST_F(AudioSourceTest, EndedClipReportsItsLengthAndCanPlayAgain) {
  source->SetTime(LENGTH - 0.1);
  source->Play();
  Wait(0.2);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_DOUBLE_EQ(source->Time(), LENGTH);
  source->Play();
  Wait(0.5);
  EXPECT_NEAR(source->Time(), 0.5, 0.0005);
  source->SetTime(LENGTH + 3);
  Wait(0.1);
  EXPECT_DOUBLE_EQ(source->Time(), LENGTH);
  EXPECT_FALSE(source->IsPlaying());
}

TEST_F(AudioSourceTest, SoundsAreMixedAtTheVolumeOfTheirGroup) {
  WriteSound(folder / "content/resources/Audio/half.wav", 0.3, [](double) { return 0.5; });
  AudioClip& half = *game->resources.Load<AudioClip>("Audio/half");
  source->group = "Effects";
  source->PlayOnce(half);
  source->PlayOnce(half, 0.5);
  Wait(0.1);
  EXPECT_NEAR(game->sound.Peak(), 0.75, 0.001);
  source->volume = 0.5;
  Wait(0.1);
  EXPECT_NEAR(game->sound.Recorded().back(), 0.375, 0.001);
  game->sound.SetGroupDecibels("Effects", -6.0206f);
  Wait(0.05);
  EXPECT_NEAR(game->sound.Recorded().back(), 0.1875, 0.001);
  EXPECT_TRUE(source->IsPlaying());
  Wait(0.1);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(game->sound.Peak(), 0);
}

TEST_F(AudioSourceTest, ChangingOrUnloadingTheClipStopsTheSound) {
  WriteTimeSignal(folder / "content/resources/Audio/other.wav", LENGTH);
  source->Play();
  Wait(1);
  source->clip = game->resources.Load<AudioClip>("Audio/other");
  EXPECT_FALSE(source->IsPlaying());
  source->Play();
  Wait(0.5);
  EXPECT_NEAR(source->Time(), 0.5, 0.0005);
  source->clip->Unload();
  Wait(0.1);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_EQ(game->sound.Peak(), 0);
}

TEST_F(AudioSourceTest, NewClipStartsAtZeroAfterADeviceChange) {
  WriteTimeSignal(folder / "content/resources/Audio/other.wav", 3);
  source->Play();
  Wait(5);
  source->Pause();
  game->sound.ChangeDevice();
  source->clip = game->resources.Load<AudioClip>("Audio/other");
  source->Play();
  Wait(0.5);
  EXPECT_TRUE(source->IsPlaying());
  EXPECT_NEAR(source->Time(), 0.5, 0.0005);
}

TEST_F(AudioSourceTest, Mp3IsHeardAtExactlyTheRightTime) {
  const auto file = folder / "song.mp3";
  WriteSound(file, 3, [](double time) { return std::abs(time - 2) < 0.0001 ? 0.9 : 0; });
  const auto song = AudioClip::ReadInBackground(file, "song");
  source->clip = song.get();
  source->Play();
  Wait(2.5);
  const std::vector<float>& heard = game->sound.Recorded();
  const auto loudest = std::ranges::max_element(heard, {}, [](float sample) { return std::abs(sample); });
  EXPECT_NEAR((loudest - heard.begin()) / 2.0 / 44100, 2, 0.0005);
  EXPECT_DOUBLE_EQ(song->Length(), 3);
}

TEST_F(AudioSourceTest, LongSoundRepeatsWithoutAGap) {
  constexpr double LONG = 21.3;
  WriteTimeSignal(folder / "content/resources/Audio/music.wav", LONG);
  source->clip = game->resources.Load<AudioClip>("Audio/music");
  source->loop = true;
  source->SetTime(LONG - 3.25);
  source->Play();
  for (const double place : {LONG - 2.25, LONG - 1.25, LONG - 0.25, 0.75, 1.75, 2.75}) {
    Wait(1);
    EXPECT_NEAR(source->Time(), place, 0.0005);
    EXPECT_LT(Apart(), 0.0005);
  }
  const std::vector<float>& heard = game->sound.Recorded();
  for (size_t i = heard.size() - 5 * 2 * 44100 + 1; i < heard.size(); i += 2)
    ASSERT_GT(heard[i], 0.9) << "a gap at " << i / 2;
  game->sound.HandleInterruption();
  Wait(1);
  EXPECT_NEAR(source->Time(), 3.75, 0.0005);
  EXPECT_LT(Apart(), 0.0005);
  source->loop = false;
  source->SetTime(LONG - 0.5);
  Wait(0.6);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_DOUBLE_EQ(source->Time(), source->clip->Length());
}

// Lets the sound device play on while the game stands still, as it does when the game hangs.
void RunDeviceWithoutGame(double seconds) {
  std::vector<float> unheard(static_cast<size_t>(seconds * 44100) * 2);
  alcRenderSamplesSOFT(alcGetContextsDevice(alcGetCurrentContext()), unheard.data(), static_cast<int>(unheard.size() / 2));
}

TEST_F(AudioSourceTest, TracksStayInSyncAfterOneRunsOutOfSound) {
  WriteTimeSignal(folder / "content/resources/Audio/long.wav", 25);
  AudioSource& other = *Build(R"({"AudioSource": {"clip": "Audio/long"}})").Get<AudioSource>();
  {
    const Sound::SyncScope together(game->sound);
    source->Play();
    other.Play();
  }
  Frames(1);
  RunDeviceWithoutGame(3);
  Wait(0.5);
  EXPECT_NEAR(source->Time(), other.Time(), 0.0005);
  EXPECT_LT(Apart(), 0.0005);
}

// This mp3 file doesn't contain its length. The size of its first frames is misleading, because the sound is loud at first
// and then silent.
TEST_F(AudioSourceTest, Mp3WithoutStatedLengthHasItsFullLength) {
  const auto file = folder / "nameless.mp3";
  uint32_t chance = 1;
  WriteSound(file, 30, [&](double time) { return time < 5 ? ((chance = chance * 69069 + 1) >> 8) * 0x1p-24 - 0.5 : 0; });
  std::ifstream written(file, std::ios::binary);
  std::string bytes(std::istreambuf_iterator<char>(written), {});
  const size_t note = std::min(bytes.find("Xing"), bytes.find("Info"));
  ASSERT_LT(note, 200);
  std::ofstream(file, std::ios::binary) << bytes.replace(note, 4, 4, '\0');
  EXPECT_NEAR(AudioClip::ReadInBackground(file, "nameless")->Length(), 30, 0.1);
}

// An ogg file can have several parts, for example a recording from the radio with stereo and mono parts.
TEST_F(AudioSourceTest, OggOfSeveralPartsHasItsFullLength) {
  const auto tone = [](double time) { return std::sin(time * 2000) / 2; };
  const auto file = folder / "radio.ogg", second = folder / "second.ogg";
  WriteSound(file, 2, tone, tone);
  WriteSound(second, 1, tone);
  std::ofstream(file, std::ios::binary | std::ios::app) << std::ifstream(second, std::ios::binary).rdbuf();
  EXPECT_NEAR(AudioClip::ReadInBackground(file, "radio")->Length(), 3, 0.01);
}

TEST_F(AudioSourceTest, UnreadableSoundIsSilentAndLoggedOnce) {
  WriteContent("resources/Audio/broken.mp3", "This is no sound.");
  source->clip = game->resources.Load<AudioClip>("Audio/broken");
  const auto missing = AudioClip::ReadInBackground(folder / "nothing.mp3", "nothing");
  EXPECT_TRUE(missing->IsReady());
  EXPECT_EQ(missing->Length(), 0);
  source->Play();
  source->PlayOnce(*missing);
  Wait(0.1);
  EXPECT_FALSE(source->IsPlaying());
  EXPECT_THAT(TakeErrors(), ElementsAre("sound \"Audio/broken\": expected an mp3, ogg or wav file",
                                        "sound \"nothing\": there is no such file"));
  EXPECT_EQ(game->resources.Load<AudioClip>("Audio/absent"), nullptr);
}

}  // namespace
