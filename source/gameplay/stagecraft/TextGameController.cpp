#include "gameplay/stagecraft/TextGameController.h"

#include <algorithm>

#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/Engine.h"

// Takes the word game out of the stage, so that it stays in place on the screen when the stage moves. In a preview of the
// stage, which has no song, the word game remains a part of the stage.
void TextGameController::OnStart() {
  ins = this;
  if (MusicController::ins) Object().SetParent(nullptr);
  Object().scale = glm::vec3(1);
}

void TextGameController::OnUpdate() { timeCountDown->Hold(MusicController::ins && !MusicController::ins->isSongRunning); }

// --- the word --------------------------------------------------------------------------------------------------------

std::string TextGameController::RandomText(float maximumTime) {
  std::vector<const TextGameTextList*> candidates;
  float total = 0;
  for (const TextGameTextList& group : dataConfig) {
    if (group.time > maximumTime || group.listText.empty()) continue;
    candidates.push_back(&group);
    total += group.percent;
  }
  float drawn = engine->random.Range(0.0f, total);
  for (const TextGameTextList* group : candidates) {
    if (drawn < group->percent) {
      countdownTime = static_cast<int>(group->time);
      return engine->random.Pick(group->listText);
    }
    drawn -= group->percent;
  }
  countdownTime = FALLBACK_SECONDS;
  return FALLBACK_WORD;
}

// Splits UTF-8 text into letters, and leaves out spaces.
static std::vector<std::string> LettersOf(const std::string& word) {
  std::vector<std::string> letters;
  for (const char byte : word) {
    const bool isContinued = (byte & 0xC0) == 0x80;
    if (isContinued && !letters.empty())
      letters.back() += byte;
    else if (byte != ' ')
      letters.emplace_back(1, byte);
  }
  return letters;
}

// --- a game ----------------------------------------------------------------------------------------------------------

void TextGameController::Play(int timeLimit) {
  letters = LettersOf(RandomText(static_cast<float>(timeLimit)));
  letters.resize(std::min({letters.size(), missingTextList.size(), textList.size()}));
  currentText.clear();
  for (const std::string& letter : letters) currentText += letter;
  currentIndex = 0;

  Content().Show();
  timeCountDown->StartRun(countdownTime, [this](bool isOver) { OnTimeUp(isOver); });
  ResetPlaces();
  for (size_t i = 0; i < letters.size(); ++i) ShowSlot(i);
  DealLetters();
}

static SceneObject& CoverOf(const Ref<ImageAnimate>& slot) { return *slot->Object().Children().at(0); }

void TextGameController::ResetPlaces() {
  for (const Ref<ImageAnimate>& slot : missingTextList) {
    slot->Object().Hide();
    CoverOf(slot).Show();
  }
  for (const Ref<Text>& button : textList) button->Object().Hide();
}

// Shows the empty place for a letter, as wide as the letter.
void TextGameController::ShowSlot(size_t place) {
  const std::string key = letters[place] == "?" ? "1QUESTION" : letters[place];
  ImageAnimate& slot = *missingTextList[place];
  slot.Object().Show();
  slot.spriteList.clear();
  for (const Ref<Sprite>& picture : missingAlphaBet)
    if (picture && picture->name.substr(picture->name.rfind('/') + 1).starts_with(key)) slot.spriteList.push_back(picture);
  if (slot.spriteList.empty()) return Log::Error("{}: there is no picture for the letter {}", Path(), letters[place]);
  const glm::vec2 picture = slot.spriteList.front()->size;
  if (auto& box = slot.Object().rect) box->size.x = picture.x * box->size.y / picture.y;
}

void TextGameController::DealLetters() {
  std::vector<std::string> shuffled = letters;
  engine->random.Shuffle(shuffled);
  for (size_t i = 0; i < shuffled.size(); ++i) {
    textList[i]->text = shuffled[i];
    textList[i]->Object().Show();
    textList[i]->Object().Need<OnTapSprite>().messageObject = Object();
  }
  CenterLetters();
}

// Centres the row of letters. The first letter is placed in the middle, and the next ones alternately to the left and right
// of it. If the number of letters is even, the left side has one letter more than the right side, so the row is shifted by
// half a letter.
void TextGameController::CenterLetters() {
  if (letters.empty()) return;
  const SceneObject& middle = textList.front()->Object();
  const bool isEven = letters.size() % 2 == 0;
  middle.Parent()->position.x = isEven ? (middle.position.x - textList[1]->Object().position.x) / 2 : 0;
}

void TextGameController::OnTapSpriteDown(Ref<OnTapSprite> button) {
  const auto place = static_cast<size_t>(currentIndex);
  if (!Content().IsActiveSelf() || place >= letters.size()) return;  // a second finger may still tap after the game's end
  const std::string& pressed = button->Object().Need<Text>().text;
  Log::Info(" {} == {}", letters[place], pressed);
  if (pressed != letters[place]) {
    onWrongText.Raise();
    return Close();
  }
  CoverOf(missingTextList[place]).Hide();
  ++currentIndex;
  AudioManager2::Instance()->PlaySFX("clickText");
  button->Object().Hide();
  onTrueText.Raise();
  if (currentIndex != std::ssize(letters)) return;
  Close();
  onCompleteText.Raise();
}

void TextGameController::OnTimeUp(bool) {
  onOutOfTime.Raise();
  Close();
}

void TextGameController::Close() {
  timeCountDown->Stop();
  Content().Hide();
  onClose.Raise();
}

void TextGameTextList::Describe(Type<TextGameTextList>& type) {
  type.Field("time", &TextGameTextList::time)
      .Field("percent", &TextGameTextList::percent)
      .Field("listText", &TextGameTextList::listText);
}

void TextGameController::Describe(Type<TextGameController>& type) {
  type.Field("dataConfig", &TextGameController::dataConfig)
      .Field("timeCountDown", &TextGameController::timeCountDown)
      .Field("missingAlphaBet", &TextGameController::missingAlphaBet)
      .Field("missingTextList", &TextGameController::missingTextList)
      .Field("textList", &TextGameController::textList)
      .Field("onTrueText", &TextGameController::onTrueText)
      .Field("onCompleteText", &TextGameController::onCompleteText)
      .Field("onWrongText", &TextGameController::onWrongText)
      .Field("onOutOfTime", &TextGameController::onOutOfTime)
      .Field("onClose", &TextGameController::onClose)
      .Action("Play", &TextGameController::Play)
      .Action("Close", &TextGameController::Close)
      .Action("OnTapSpriteDown", &TextGameController::OnTapSpriteDown);
}
REGISTER_TYPE(TextGameController);
