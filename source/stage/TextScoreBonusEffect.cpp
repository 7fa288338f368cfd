#include "stage/TextScoreBonusEffect.h"

#include "engine/Engine.h"
#include "engine/motion/Tween.h"
#include "ui/SettingController.h"

static constexpr float HIGH = 0.3f, LOW = 0.2f;  // the text rises to HIGH above its place, then sinks to LOW; world units
static constexpr float TEXT_SCALE = 0.5f;
static constexpr double CHORD = 0.1;  // seconds; hits that follow each other within this time are a chord

void TextScoreBonusEffect::PlayEffectByState(HitRating rating, const std::string& combo, const std::string& offset) {
  struct Look {
    Ref<SceneObject>& word;
    Color color;
  };
  const Look looks[] = {{gTextPerfect, colorEffectPerfect},
                        {gTextGood, colorEffectGood},
                        {gTextCool, colorEffectCool},
                        {gTextBad, colorEffectBad}};
  const Look& look = looks[static_cast<int>(rating)];
  if (container)
    PlayTextEffect(*look.word, combo, offset);
  else
    PlayTextEffect(*look.word, "x" + combo, look.color);
}

// Positions and scale from before the effect, restored when it ends.
struct TextScoreBonusEffect::Rise {
  glm::vec3 wordsPlace, wordsScale;
  Ref<SceneObject> word;
  float wordY;
  std::vector<float> digitsY;
};

void TextScoreBonusEffect::PlayTextEffect(SceneObject& word, const std::string& combo, const std::string& offset) {
  HideOlderEffects();
  begun = engine->clock.game;
  container->Show();
  ratingContainer->SetActive(SettingController::IsShowRatingStatus());
  comboContainer->SetActive(SettingController::IsShowComboStatus());
  mainText->Object().SetActive(SettingController::IsShowHUD);
  ShowWord(word);
  ShowCombo(combo);
  mainText->text = offset;
  mainText->Object().scale = {TEXT_SCALE, TEXT_SCALE, 0};

  KillTweens(*this);
  Rise rise{ratingContainer->position, ratingContainer->scale, word, word.position.y, {}};
  Sequence play(*this);
  play.SetId(*this);
  play.Append(TweenY(word, rise.wordY + HIGH, 0.5f));
  for (const auto& digit : numSprites) {
    rise.digitsY.push_back(digit->Object().position.y);
    play.Join(TweenY(digit->Object(), rise.digitsY.back() + HIGH, 0.2f));
  }
  play.Append(TweenY(word, rise.wordY + LOW, 0.3f));
  play.Join(TweenAlpha(word, 0, 0.5f));
  for (size_t i = 0; i < numSprites.size(); ++i) {
    play.Join(TweenY(numSprites[i]->Object(), rise.digitsY[i] + LOW, 0.3f));
    play.Join(TweenAlpha(numSprites[i]->Object(), 0, 0.5f));
  }
  play.Join(TweenAlpha(mainText->Object(), 0, 0.5f));
  play.OnEnd(this, [this, rise = std::move(rise)] { Finish(rise); });
}

// Hides the texts of the previous hit if they are still visible at the same place. If both hits belong to a chord, hides
// only the numbers, and moves the rating aside.
void TextScoreBonusEffect::HideOlderEffects() const {
  if (!pool) return;
  for (const auto& other : pool->listInUse)
    if (other && other != &Object() && other->position == Object().position)
      other->Need<TextScoreBonusEffect>().MakeRoomForNewer();
}

// Hides this effect to make room for a newer hit. If both hits belong to a chord, only the numbers are hidden, and the
// rating moves to placeBehind.
void TextScoreBonusEffect::MakeRoomForNewer() {
  const bool isOfChord = engine->clock.game <= begun + CHORD;
  if (!placeBehind || !isOfChord || ratingContainer->position == placeBehind->position) return container->Hide();
  ratingContainer->position = placeBehind->position;
  ratingContainer->scale = placeBehind->scale;
  comboContainer->Hide();
  mainText->Object().Hide();
}

void TextScoreBonusEffect::Finish(const Rise& rise) {
  container->Hide();
  ratingContainer->position = rise.wordsPlace;
  ratingContainer->scale = rise.wordsScale;
  rise.word->position.y = rise.wordY;
  rise.word->Need<SpriteRenderer>().color.a = 1;
  for (size_t i = 0; i < numSprites.size(); ++i) {
    numSprites[i]->Object().position.y = rise.digitsY[i];
    numSprites[i]->color.a = 1;
  }
  mainText->color.a = 1;
  ReturnToPool();
}

void TextScoreBonusEffect::PlayTextEffect(SceneObject& word, const std::string& text, Color color) {
  ShowWord(word);
  mainText->text = text;
  mainText->color = color;
  SceneObject& label = mainText->Object();
  label.scale = {TEXT_SCALE, TEXT_SCALE, 0};

  KillTweens(label);
  Sequence play(*this);
  play.SetId(label);
  play.Append(TweenScale(label, 1, 0.1f)).Wait(0.5f).Append(TweenAlpha(label, 0, 0.4f));
  play.OnEnd(this, [this, shown = Ref(word)] {
    shown->Hide();
    ReturnToPool();
  });
}

void TextScoreBonusEffect::ShowWord(SceneObject& word) {
  for (const auto& other : {gTextBad, gTextCool, gTextGood, gTextPerfect}) other->Hide();
  word.Show();
}

// Shows the combo "7" as 007. If a combo has too many digits, shows only nines.
void TextScoreBonusEffect::ShowCombo(const std::string& combo) {
  const size_t places = numSprites.size();
  const bool isEmpty = combo.empty() || combo == "0";
  std::string digits = combo.size() > places ? std::string(places, '9') : std::string(places - combo.size(), '0') + combo;
  for (size_t i = 0; i < places; ++i) {
    numSprites[i]->Object().SetActive(!isEmpty);
    numSprites[i]->sprite = numSpritesSource.at(static_cast<size_t>(digits[i] - '0'));
  }
}

void TextScoreBonusEffect::ReturnToPool() {
  if (pool) pool->ReturnItem(Object());
}

void TextScoreBonusEffect::Describe(Type<TextScoreBonusEffect>& type) {
  type.Field("container", &TextScoreBonusEffect::container)
      .Field("ratingContainer", &TextScoreBonusEffect::ratingContainer)
      .Field("comboContainer", &TextScoreBonusEffect::comboContainer)
      .Field("placeBehind", &TextScoreBonusEffect::placeBehind)
      .Field("gTextPerfect", &TextScoreBonusEffect::gTextPerfect)
      .Field("gTextGood", &TextScoreBonusEffect::gTextGood)
      .Field("gTextCool", &TextScoreBonusEffect::gTextCool)
      .Field("gTextBad", &TextScoreBonusEffect::gTextBad)
      .Field("colorEffectPerfect", &TextScoreBonusEffect::colorEffectPerfect)
      .Field("colorEffectGood", &TextScoreBonusEffect::colorEffectGood)
      .Field("colorEffectCool", &TextScoreBonusEffect::colorEffectCool)
      .Field("colorEffectBad", &TextScoreBonusEffect::colorEffectBad)
      .Field("mainText", &TextScoreBonusEffect::mainText)
      .Field("numSprites", &TextScoreBonusEffect::numSprites)
      .Field("numSpritesSource", &TextScoreBonusEffect::numSpritesSource);
}
REGISTER_TYPE(TextScoreBonusEffect);
