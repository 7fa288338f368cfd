#include "gameplay/stagecraft/TextGameController.h"

#include "TestGame.h"
#include "stage/TriggerLog.h"

namespace {

class TextGameControllerTest : public TestGame {
 protected:
  TextGameControllerTest() : TestGame(true) {
    scene = Build(R"({"TriggerLog": {}, "children": [{"use": "templates/word-game", "TextGameController": {
        "onTrueText": [["..", "TriggerLog.Say", "true"]], "onWrongText": [["..", "TriggerLog.Say", "wrong"]],
        "onOutOfTime": [["..", "TriggerLog.Say", "late"]], "onClose": [["..", "TriggerLog.Say", "close"]],
        "onCompleteText": [["..", "TriggerLog.Say", "complete"]]}}]})");
    words = scene->Child("Word")->Get<TextGameController>();
    Frames(1);
  }

  // Taps the first button that shows this letter.
  void Tap(const std::string& letter) {
    for (const Ref<Text>& button : words->textList)
      if (button->Object().IsActive() && button->text == letter)
        return words->OnTapSpriteDown(button->Object().Get<OnTapSprite>());
    ADD_FAILURE() << "no button shows " << letter;
  }
  std::string Heard() { return std::exchange(scene->Need<TriggerLog>().heard, ""); }

  Ref<SceneObject> scene;
  Ref<TextGameController> words;
};

TEST_F(TextGameControllerTest, EachOutcomeOfWordGameRunsItsCallbacks) {
  words->dataConfig = {{10, 1, {"E EL?"}}};
  struct {
    const char* taps;
    const char* heard;
  } cases[] = {{"EEL?", "true true true true close complete "}, {"EL", "true wrong close "}, {"E", "true late close "}};
  for (const auto& [taps, heard] : cases) {
    words->Play(10);
    EXPECT_EQ(words->currentText, "EEL?");
    EXPECT_TRUE(scene->Child("Word/Content")->IsActive());
    for (const char letter : std::string(taps)) Tap(std::string(1, letter));
    Wait(12);  // the timer of a finished game must not trigger anything
    EXPECT_EQ(Heard(), heard);
    EXPECT_FALSE(scene->Child("Word/Content")->IsActive());
  }
  words->OnTapSpriteDown(words->textList[0]->Object().Get<OnTapSprite>());  // a second finger taps too late
  EXPECT_EQ(Heard(), "");
}

TEST_F(TextGameControllerTest, WordsFitTimeLimit) {
  words->dataConfig = {{7.9f, 1, {"COD"}}, {10, 3, {"CRAB"}}, {30, 0, {"OYSTER"}}, {2, 1, {}}};
  struct {
    float time;
    std::map<std::string, int> seconds;
  } cases[] = {{5, {{"HAHA", 12}}}, {8, {{"COD", 7}}}, {10, {{"COD", 7}, {"CRAB", 10}}}, {60, {{"COD", 7}, {"CRAB", 10}}}};
  for (const auto& [time, seconds] : cases) {
    std::map<std::string, int> drawn;
    int crabs = 0;
    for (int i = 0; i < 1000; ++i) {
      const std::string word = words->RandomText(time);
      drawn[word] = words->countdownTime;
      crabs += word == "CRAB" ? 1 : 0;
    }
    EXPECT_EQ(drawn, seconds) << time;
    if (drawn.contains("CRAB")) EXPECT_NEAR(crabs, 750, 60);
  }
}

// Each place for a letter must have a picture from the start. Otherwise it would be a white rectangle until its own picture
// is loaded.
TEST_F(TextGameControllerTest, PlacesForLettersHavePictureFromStart) {
  words->Play(10);
  for (const Ref<ImageAnimate>& place : words->missingTextList) EXPECT_TRUE(place->Object().Need<Image>().sprite);
}

TEST_F(TextGameControllerTest, LettersWithoutPictureAreLoggedAndPlayable) {
  words->dataConfig = {{10, 1, {"ÉTÉÉTÉÉTÉ"}}};
  words->Play(10);
  EXPECT_EQ(words->currentText, "ÉTÉÉT") << "the word is cut to the number of places, but no letter is split";
  EXPECT_EQ(TakeErrors().size(), 3u) << "one for each letter without a picture";
  Tap("É");
  EXPECT_EQ(Heard(), "true ");
}

}  // namespace
