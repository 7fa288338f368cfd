#include "songlist/RhythmDataConverter.h"

#include <sys/stat.h>

#include <fstream>
#include <numbers>

#include "SoundFiles.h"
#include "TestGame.h"
#include "engine/scene/Scenes.h"
#include "engine/touch/Input.h"
#include "scenes/OnLaunch.h"
#include "select/CharacterSelect.h"
#include "state/LevelController.h"
#include "ui/ToastManager.h"

namespace {

// A melody with two notes per second.
double Tune(double time) {
  const double since = std::fmod(time, 0.5), tone = 440 * std::pow(2, std::fmod(std::floor(time * 2) * 7, 12) / 12);
  return std::exp(-6 * since) * std::sin(2 * std::numbers::pi * tone * time) * 0.7;
}

class OwnSongTest : public TestGame {
 protected:
  OwnSongTest() : TestGame(true) {
    OnLaunch(*game);
    game->scenes.Load("LevelSelect2");
    Wait(0.2);
  }

  std::string Write(const std::string& name, const std::string& content) {
    std::ofstream(folder / name, std::ios::binary) << content;
    return (folder / name).string();
  }
  std::string Write(const std::string& name, double seconds, const std::function<double(double)>& wave = Tune) {
    WriteSound(folder / name, seconds, wave);
    return (folder / name).string();
  }
  std::string ReadFile(const std::string& file) {
    std::ifstream stream(file, std::ios::binary);
    return {std::istreambuf_iterator<char>(stream), {}};
  }

  void Drop(const std::string& file) {
    game->input.DropFile(file);
    Wait(2);
  }
  RhythmDataConverter& Converter() { return *game->world.Find<RhythmDataConverter>(); }
  void GoBackToTheList() {
    game->world.Find<CharacterSelect>()->Close();
    Converter().characterSelect->Object().Children().front()->Hide();
  }
  bool IsChoosing() { return game->world.Find<CharacterSelect>() != nullptr; }
  std::string TakeToast() {
    const auto* toast = game->world.Find<Toast>();
    const std::string text = toast ? toast->Object().GetBelow<Text>()->text : "";
    Wait(3);
    return text;
  }
};

TEST_F(OwnSongTest, UnusableFileShowsMessageAndReturnsToList) {
  std::string noise;
  for (int i = 0; i < 300'000; ++i) noise += static_cast<char>(game->random.Range(0, 256));
  // Like an AIFF file with a soft sound, whose bytes often look like the beginning of an mp3.
  std::string soft = "FORM";
  for (int i = 0; i < 300'000; ++i) {
    const int value = game->random.Range(-20, 21);
    soft += {static_cast<char>(value >> 8), static_cast<char>(value)};
  }
  const std::string whole = ReadFile(Write("whole.mp3", 30)), wave = ReadFile(Write("whole.wav", 30)),
                    ogg = ReadFile(Write("whole.ogg", 30));
  const struct {
    const char* what;
    std::string file, word;
  } CASES[] = {
      {"missing", (folder / "gone.mp3").string(), "can't play"},
      {"a folder", folder.string(), "can't play"},
      {"empty", Write("empty.mp3", ""), "can't play"},
      {"a text with a wrong name", Write("text.mp3", "Dear diary, today I sang."), "can't play"},
      {"noise with a wrong name", Write("noise.mp3", noise), "can't play"},
      {"an AIFF file", Write("soft.aiff", soft), "can't play"},
      {"only a header", Write("cut.wav", wave.substr(0, 40)), "can't play"},
      {"cut short", Write("cut.mp3", whole.substr(0, whole.size() / 3)), "too short"},
      {"cut short, with the header of a longer sound", Write("half.wav", wave.substr(0, wave.size() / 3)), "too short"},
      {"a jingle", Write("jingle.ogg", 5), "too short"},
      {"an ogg without its end", Write("cut.ogg", ogg.substr(0, ogg.size() / 3)), "too short"},
      {"silence", Write("silence.wav", 25, [](double) { return 0; }), "hears nothing"},
      {"more than six minutes", Write("evening.wav", 361), "too long"}};
  for (const auto& [what, file, word] : CASES) {
    Drop(file);
    EXPECT_FALSE(Converter().listening->IsActive() || IsChoosing()) << what;
    EXPECT_NE(TakeToast().find(word), std::string::npos) << what;
  }
}

// The game recognizes a sound file by its content, not by its name. The song must still play if its file is deleted while
// the player chooses a singer.
TEST_F(OwnSongTest, AnyPlayableSoundFileBecomesSong) {
  const std::string wave = ReadFile(Write("whole.wav", 40)), mp3 = ReadFile(Write("whole.mp3", 40));
  const std::string karaoke = (folder / "without its singer.wav").string();
  WriteSound(karaoke, 40, Tune, [](double time) { return -Tune(time); });
  for (const std::string& file :
       {Write("a wave.mp3", wave), Write("cut.wav", wave.substr(0, wave.size() * 2 / 3)),
        Write("cut.mp3", mp3.substr(0, mp3.size() * 2 / 3)), Write("from a stream.mp3", mp3.substr(mp3.size() / 3)),
        Write("joined.mp3", mp3 + mp3), karaoke, Write("no \xff letter", mp3)}) {
    Drop(file);
    ASSERT_TRUE(IsChoosing()) << file;
    std::filesystem::remove(file);
    Converter().customClip->Unload();
    Converter().customClip->Load();
    EXPECT_GT(Converter().customClip->Length(), 20) << file;
    EXPECT_NEAR(Converter().customClip->Length(), Converter().customData->length, 0.1) << file;
    GoBackToTheList();
  }
}

// Opens a pipe to which nothing is ever written, like a drive that doesn't answer. The player must still be able to leave
// the screen and the game.
TEST_F(OwnSongTest, UnresponsiveDriveDoesNotBlockGame) {
  const std::string silent = (folder / "silent.mp3").string();
  ASSERT_EQ(mkfifo(silent.c_str(), 0600), 0);
  Drop(silent);
  EXPECT_TRUE(Converter().listening->IsActive());
  game->scenes.Load("Home");
  Wait(0.5);
  EXPECT_EQ(game->scenes.Name(), "Home");
}

TEST_F(OwnSongTest, TitleOmitsLettersMissingFromFonts) {
  const std::string song = ReadFile(Write("song.mp3", 20.5));
  const struct {
    const char *file, *name;
  } CASES[] = {{"Mường_Tê – été (live).mp3", "Mường Tê – été (live)"},
               {"песня – Lemon🎉 & Lime.mp3", "Lemon Lime"},
               {"STYLE(강남 스타일) [2012].mp3", "STYLE 2012"},
               {"夜の港 (夜).mp3", "your song"},
               {"- !.mp3", "your song"}};
  for (const auto& [file, name] : CASES) {
    Drop(Write(file, song));
    EXPECT_EQ(Converter().songName->text, name);
    GoBackToTheList();
  }
}

// While the game analyses a file, or the player chooses a singer for it, further files are ignored. When the player goes
// back to the list, the game forgets the file and accepts a new one.
TEST_F(OwnSongTest, FilesAreIgnoredWhileAnotherIsHandled) {
  game->input.DropFile(Write("first_song.wav", 25));
  game->input.DropFile(Write("second.wav", 25));
  Wait(0.3);
  EXPECT_EQ(Converter().songName->text, "first song");
  Wait(2);
  ASSERT_TRUE(IsChoosing());
  Drop(Write("third.wav", 25));
  EXPECT_EQ(Converter().songName->text, "first song") << "new files are ignored while a singer is chosen";
  GoBackToTheList();
  EXPECT_EQ(LevelController::ins->customSongData, nullptr);
  Drop(Write("fourth.wav", 25));
  EXPECT_EQ(Converter().songName->text, "fourth");
}

}  // namespace
