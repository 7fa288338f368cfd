#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "gameplay/stagecraft/OnTapSprite.h"
#include "ui/ImageAnimate.h"
#include "ui/TimeCountDown.h"

// A group of words with the same time limit.
struct TextGameTextList {
  float time = 0;     // seconds to spell a word of this group; Play skips groups that take longer than its timeLimit
  float percent = 0;  // how likely Play is to pick a word from this group, relative to the other groups
  std::vector<std::string> listText;

  static void Describe(Type<TextGameTextList>& type);
};

// A word game in the middle of a song: the player taps the letters of a word in order. It ends when the word is complete, at
// the first wrong letter, or when the time is up. The stage decides what happens then.
//
// The object itself stays in the scene; its first child is only visible during a game.
class TextGameController : public Component {
 public:
  static constexpr const char* FALLBACK_WORD = "HAHA";
  static constexpr int FALLBACK_SECONDS = 12;

  static inline Ref<TextGameController> ins;  // the word game of the current stage

  std::vector<TextGameTextList> dataConfig;
  Ref<TimeCountDown> timeCountDown;
  std::vector<Ref<Sprite>> missingAlphaBet;  // pictures of letters; their names begin with the letter
  // The letters of the word. The first child of each is a cover, which hides the letter until the player has tapped it.
  std::vector<Ref<ImageAnimate>> missingTextList;
  std::vector<Ref<Text>> textList;  // the letters to tap, each with an OnTapSprite
  Callbacks onTrueText, onCompleteText, onWrongText, onOutOfTime, onClose;

  std::string currentText = "TEST";
  int currentIndex = 0;  // index of the next letter to tap
  int countdownTime = 0;

  void Play(int timeLimit);
  std::string RandomText(float maximumTime);  // picks a word that can be spelled within this time, and sets countdownTime
  void Close();
  void OnTapSpriteDown(Ref<OnTapSprite> button);
  void OnTimeUp(bool);

  void OnStart() override;
  void OnUpdate() override;
  static void Describe(Type<TextGameController>& type);

 private:
  SceneObject& Content() const { return *Object().Children().at(0); }
  void ResetPlaces();
  void ShowSlot(size_t place);
  void DealLetters();
  void CenterLetters();

  std::vector<std::string> letters;  // the letters of the current word
};
