#include "engine/files/Preferences.h"

#include <gmock/gmock.h>

#include "TestGame.h"
#include "engine/files/Files.h"

using testing::ElementsAre;
using testing::HasSubstr;

namespace {

class PreferencesTest : public TestGame {
 protected:
  static constexpr const char* FILE_NAME = "preferences.json";
  Preferences& Saved() { return game->preferences; }
  // Writes `content` to the file with the saved values and to its copy, and restarts the game.
  void RestartWithFiles(const std::string& content) {
    game.reset();
    for (const char* file : {FILE_NAME, "preferences.copy.json"}) std::ofstream(settings.data / file) << content;
    Restart();
  }
};

TEST_F(PreferencesTest, SavesValuesOfEachType) {
  Saved().SetInt("a, b {c}", -2147483647 - 1);
  Saved().SetFloat("half", 0.1f);
  Saved().SetText("word", "3");
  Restart();
  EXPECT_EQ(Saved().GetInt("a, b {c}"), -2147483647 - 1);
  EXPECT_EQ(Saved().GetFloat("half"), 0.1f);
  EXPECT_EQ(Saved().GetText("word"), "3");
  EXPECT_EQ(Saved().GetInt("word", 7), 7) << "the value has another type";
  EXPECT_FALSE(Saved().Has("absent"));
}

TEST_F(PreferencesTest, UnreadableFileIsReplacedByItsCopy) {
  Saved().SetInt("coins", 5);
  game.reset();
  std::filesystem::remove(settings.data / FILE_NAME);
  std::filesystem::create_symlink("/proc/self/mem", settings.data / FILE_NAME);  // a file that can be opened but not read
  Restart();
  EXPECT_EQ(Saved().GetInt("coins"), 5);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("preferences.json is damaged")));
}

TEST_F(PreferencesTest, DeletedValuesStayDeletedAfterARestart) {
  Saved().SetInt("coins", 5);
  Restart();
  Saved().Delete("coins");
  Restart();
  EXPECT_FALSE(Saved().Has("coins"));
}

TEST_F(PreferencesTest, ChangesAreSavedWithoutACallOfSave) {
  Saved().SetInt("coins", 5);
  Wait(1);
  for (int i = 0; i < 1000 && !game->files.Exists(FILE_NAME); ++i) usleep(1000);  // another thread writes the file
  EXPECT_THAT(game->files.Read(FILE_NAME).value_or(""), HasSubstr("coins"));
}

TEST_F(PreferencesTest, OneDamagedByteLosesNoValues) {
  Saved().SetInt("coins", 1234567);
  Saved().SetText("song", "Foghorn");
  Restart();
  const std::string whole = game->files.Read(FILE_NAME).value();
  for (size_t i = 0; i < whole.size(); ++i) {
    std::string damaged = whole;
    damaged[i] = static_cast<char>(damaged[i] ^ 1);
    game.reset();
    std::ofstream(settings.data / FILE_NAME) << damaged;
    Restart();
    EXPECT_EQ(Saved().GetInt("coins"), 1234567) << damaged;
    EXPECT_EQ(Saved().GetText("song"), "Foghorn") << damaged;
    TakeErrors();
  }
}

TEST_F(PreferencesTest, FailedSaveIsReportedOnceAndRetried) {
  struct Listener : Referable {};
  Listener listener;
  int reports = 0;
  Saved().onSaveFailed.Add(&listener, [&] { ++reports; });
  std::filesystem::create_directories(settings.data / FILE_NAME / "folder");  // a folder can't be replaced with a file
  Saved().SetInt("coins", 5);
  for (int i = 0; i < 3; ++i) Saved().Save();
  EXPECT_EQ(reports, 1);
  EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("can't be saved")));
  std::filesystem::remove_all(settings.data / FILE_NAME);
  Restart();
  EXPECT_EQ(Saved().GetInt("coins"), 5);
}

TEST_F(PreferencesTest, SecondGameCannotUseTheSameFolder) {
  EXPECT_THROW(Files second(settings.data), std::exception);
  Restart();  // closes the first game before it starts another, so that the folder is free
}

TEST_F(PreferencesTest, DamagedFilesAreRenamedAndNeverOverwritten) {
  for (const char* damaged : {"{\"coins\": 5", "", "[3]"}) {
    RestartWithFiles(damaged);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("preferences.json is damaged"), HasSubstr("copy.json is damaged")));
    EXPECT_EQ(Saved().GetInt("coins", 1), 1);
    Saved().SetInt("coins", 2);
  }
  Restart();
  EXPECT_EQ(Saved().GetInt("coins"), 2);
  EXPECT_EQ(game->files.Read("preferences.damaged-1.json"), "{\"coins\": 5");
  EXPECT_EQ(game->files.Read("preferences.damaged-5.json"), "[3]");
}

}  // namespace
