#include "audio/MusicPlayer.h"

#include <gmock/gmock.h>

#include "audio/SongFixture.h"
#include "engine/files/Preferences.h"
#include "engine/sound/AudioSource.h"
#include "modes/ballhop/SkipballSetting.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class MusicPlayerTest : public SongFixture {
 protected:
  MusicPlayerTest() {
    player->onLoadMusicCompleted.Add(player.get(), [this] { ++completed; });
    player->onLoadMusicError.Add(player.get(), [this] { ++failed; });
  }

  void WriteTone(const std::filesystem::path& file, double seconds, double loudness) {
    WriteSound(folder / "tone.wav", seconds, [=](double) { return loudness; });
    std::filesystem::create_directories((folder / file).parent_path());
    std::filesystem::rename(folder / "tone.wav", folder / file);
  }

  int completed = 0, failed = 0;
};

// In the ball-hopping mode, players can mute the instruments. The vocals continue, and the setting is saved.
TEST_F(MusicPlayerTest, InstrumentsCanBeMuted) {
  WriteTone("content/resources/MusicData/tune_Inst.mp3", 4, 0.5);
  WriteTone("content/resources/MusicData/tune_Voices.mp3", 4, 0.25);
  song->hasVocal = true;
  auto& hop = Build(R"({"MusicPlayer": {"group": "Music"}})").Need<MusicPlayer>();
  auto& setting = Build(R"({"SkipballSetting": {"settingName": "Sound", "on": "On", "off": "Off"},
                         "children": [{"name": "On"}, {"name": "Off"}]})")
                      .Need<SkipballSetting>();
  hop.LoadSongAudio(song, StageMusic());
  Frames(3);
  hop.Play();
  for (const double loudness : {0.25, 0.75}) {
    setting.ChangeSetting();
    Wait(0.5);
    EXPECT_NEAR(game->sound.Peak(), loudness, 0.001);
    EXPECT_EQ(setting.on->IsActive(), loudness > 0.5);
    EXPECT_EQ(game->preferences.GetInt("Sound", 1), loudness > 0.5);
  }
}

TEST_F(MusicPlayerTest, SongIsReadyOnceAllTracksAreLoaded) {
  WriteTone("content/resources/MusicData/tune_Inst.mp3", 4, 0.5);
  WriteTone("content/resources/MusicData/tune_Voices.mp3", 4, 0.25);
  WriteTone("content/resources/MusicData/tune.mp3", 3, 0.5);
  song->hasVocal = true;
  player->LoadSongAudio(song, StageMusic());
  EXPECT_EQ(completed, 0);
  Frames(3);
  EXPECT_EQ(completed, 1);
  EXPECT_EQ(player->GetLength(), 4);

  player->Play();
  Wait(0.5);
  EXPECT_NEAR(game->sound.Peak(), 0.75, 0.001);
  player->SetVolume(true, 0);
  player->ChangeTime(1);
  Wait(0.5);
  EXPECT_NEAR(game->sound.Peak(), 0.5, 0.001);
  player->Pause();
  Wait(0.5);
  player->Play();
  Wait(0.5);
  EXPECT_EQ(player->audioSource->Time(), player->voiceAudioSource->Time());
  EXPECT_NEAR(player->GetTime(), 2, 0.001);

  song->hasVocal = false;
  player->LoadSongAudio(song, StageMusic());
  Frames(3);
  EXPECT_EQ(completed, 2);
  EXPECT_EQ(player->GetLength(), 3);
  EXPECT_FALSE(player->voiceAudioSource->clip);
}

TEST_F(MusicPlayerTest, EndedVocalTrackOnlyRestartsAfterJumpBack) {
  WriteTone("content/resources/MusicData/tune_Inst.mp3", 4, 0.5);
  WriteTone("content/resources/MusicData/tune_Voices.mp3", 2, 0.25);
  song->hasVocal = true;
  player->LoadSongAudio(song, StageMusic());
  Frames(3);
  player->ChangeTime(1.8f);
  player->Play();
  Wait(0.5);
  player->Pause();
  player->Play();
  Wait(0.2);
  EXPECT_NEAR(game->sound.Peak(), 0.5, 0.001);
  player->ChangeTime(1);
  Wait(0.2);
  EXPECT_NEAR(game->sound.Peak(), 0.75, 0.001);
}

TEST_F(MusicPlayerTest, DownloadedTrackIsPreferredToPackedOne) {
  WriteTone("content/resources/MusicData/tune.mp3", 3, 0.5);
  WriteTone("data/MusicData/tune.mp3", 5, 0.5);
  player->LoadSongAudio(song, StageMusic());
  Frames(3);
  EXPECT_EQ(player->GetLength(), 5);
}

TEST_F(MusicPlayerTest, MissingTrackRaisesErrorEvent) {
  WriteTone("content/resources/MusicData/tune_Inst.mp3", 3, 0.5);
  WriteTone("secret.mp3", 3, 0.5);
  song->hasVocal = true;
  player->LoadSongAudio(song, StageMusic());
  Frames(3);
  song->hasVocal = false;
  song->fileId = "../../../secret";
  player->LoadSongAudio(song, StageMusic());
  Frames(3);
  EXPECT_EQ(completed, 0);
  EXPECT_EQ(failed, 2);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("tune_Voices"), HasSubstr("secret")));
}

TEST_F(MusicPlayerTest, MusicOfStageReplacesSongFiles) {
  WriteTone("content/resources/maps/band.wav", 2, 0.5);
  StageMusic map;
  map.musicInst = game->resources.Load<AudioClip>("maps/band");
  song->hasVocal = true;  // the song has a vocal track, but the stage's music has none
  player->LoadSongAudio(song, map);
  EXPECT_EQ(completed, 0);
  Wait(0.05);
  EXPECT_EQ(completed, 1);
  player->Dispose();
  player->LoadSongAudio(song, map);
  Wait(0.05);
  EXPECT_EQ(player->GetLength(), 2);
}

TEST_F(MusicPlayerTest, PlayersOwnSongMayBeDeletedLater) {
  WriteTone("own.mp3", 2, 0.5);
  const auto own = AudioClip::ReadInBackground(folder / "own.mp3", "own");
  song->hasVocal = true;
  player->LoadSongAudio(song, Ref<AudioClip>(own.get()));
  Wait(0.05);
  EXPECT_EQ(completed, 1);
  EXPECT_TRUE(song->hasVocal);
  std::filesystem::remove(folder / "own.mp3");
  player->LoadSongAudio(song, Ref<AudioClip>(own.get()));
  Wait(0.05);
  EXPECT_EQ(failed, 1);
  EXPECT_EQ(TakeErrors().size(), 1u);
}

}  // namespace
