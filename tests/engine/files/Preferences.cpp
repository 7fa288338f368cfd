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
  void Leave(const std::string& content) {
    game.reset();
    std::ofstream(settings.data / FILE_NAME) << content;
    Restart();
  }
};

TEST_F(PreferencesTest, EveryKindComesBackUnderAnyKey) {
  Saved().SetInt("a, b {c}", -2147483647 - 1);
  Saved().SetFloat("half", 0.1f);
  Saved().SetText("word", "3");
  Restart();
  EXPECT_EQ(Saved().GetInt("a, b {c}"), -2147483647 - 1);
  EXPECT_EQ(Saved().GetFloat("half"), 0.1f);
  EXPECT_EQ(Saved().GetText("word"), "3");
  EXPECT_EQ(Saved().GetInt("word", 7), 7) << "of another kind";
  EXPECT_FALSE(Saved().Has("absent"));
}

TEST_F(PreferencesTest, AChangeReachesTheDiskSoonByItself) {
  Saved().SetInt("coins", 5);
  Wait(3);
  EXPECT_THAT(game->files.Read(FILE_NAME).value_or(""), HasSubstr("coins"));
}

TEST_F(PreferencesTest, ADamagedFileIsSetAsideAndNeverOverwritten) {
  for (const char* damaged : {"{\"coins\": 5", "", "[3]"}) {
    Leave(damaged);
    EXPECT_THAT(TakeErrors(), ElementsAre(HasSubstr("preferences.json is damaged")));
    EXPECT_EQ(Saved().GetInt("coins", 1), 1);
    Saved().SetInt("coins", 2);
  }
  Restart();
  EXPECT_EQ(Saved().GetInt("coins"), 2);
  EXPECT_EQ(game->files.Read("preferences.damaged-1.json"), "{\"coins\": 5");
  EXPECT_EQ(game->files.Read("preferences.damaged-3.json"), "[3]");
}

}  // namespace
