#pragma once

#include <string>
#include <vector>

#include "engine/ui/Text.h"
#include "gameplay/stagecraft/OnTapSprite.h"
#include "ui/ImageAnimate.h"
#include "ui/TimeCountDown.h"

// Words of one difficulty.
struct TextGameTextList {
  float time = 0;     // seconds for a word; a game with less time never asks for one
  float percent = 0;  // how often this group is chosen, next to the others
  std::vector<std::string> listText;

  static void Describe(Type<TextGameTextList>& type);
};

// A small game in the middle of a song: the letters of a word lie about, and the player taps them in their order. It ends
// with the word, with the first wrong letter or with the time, and what follows from that is up to the stage.
//
// Its object stays in the scene, and its first child is what is seen of a game.
class TextGameController : public Component {
 public:
  static constexpr const char* FALLBACK_WORD = "HAHA";
  static constexpr int FALLBACK_SECONDS = 12;

  static inline Ref<TextGameController> ins;  // that of the present stage

  std::vector<TextGameTextList> dataConfig;
  Ref<TimeCountDown> timeCountDown;
  std::vector<Ref<Sprite>> missingAlphaBet;        // a letter's pictures have names that begin with it
  std::vector<Ref<ImageAnimate>> missingTextList;  // where the word will stand; the first child of each covers its letter
  std::vector<Ref<Text>> textList;                 // the letters to tap, each with an OnTapSprite
  Callbacks onTrueText, onCompleteText, onWrongText, onOutOfTime, onClose;

  std::string currentText = "TEST";
  int currentIndex = 0;  // of the letter that is wanted next
  int countdownTime = 0;

  void Play(int timeLimit);
  std::string RandomText(float maximumTime);  // says in `countdownTime` how long the player may take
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

  std::vector<std::string> letters;  // of the current word
};
