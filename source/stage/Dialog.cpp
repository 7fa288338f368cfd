#include "stage/Dialog.h"

#include "audio/AudioManager2.h"
#include "core/DelayedCall.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "engine/motion/Animator.h"
#include "stage/TypewriterText.h"
#include "ui/ImageAnimate.h"
#include "ui/SceneLoading.h"

REGISTER_TYPE(Dialog);

static constexpr float READING_SECONDS = 1;

// --- texts -----------------------------------------------------------------------------------------------------------

// A line of a dialogue: ":portrait:words:expression". The first character is ignored, whatever it is.
struct Dialog::Line {
  static constexpr int SHORTEST = 4;

  static std::optional<Line> Read(const std::string& text) {
    if (TypewriterText::Length(text) < SHORTEST) return std::nullopt;
    size_t begin = 1;
    while ((text[begin] & 0xC0) == 0x80) ++begin;  // the skipped character may have several bytes
    const std::vector<std::string> fields = StringUtils::Split(std::string_view(text).substr(begin), ':');
    if (fields.size() < 2) {
      Log::Warning("the dialogue line \"{}\" is left out: it should look like :who:words:expression", text);
      return std::nullopt;
    }
    return Line{fields[0], fields[1], fields.size() > 2 ? fields[2] : ""};
  }

  bool IsPlayers() const { return portrait == PLAYER; }

  std::string portrait, words, expression;
};

// Converts {"dialogue": [{"portrait": "bf", "text": "Hello", "expression": "happy"}]} to lines such as ":bf:Hello:happy".
static std::string ToLines(const Json& json) {
  std::vector<std::string> lines;
  for (const Json& entry : json["dialogue"].Items())
    lines.push_back(":" + entry["portrait"].AsText() + ":" + entry["text"].AsText() + ":" + entry["expression"].AsText());
  return StringUtils::Join(lines, "\n");
}

static std::optional<std::string> ReadDialogue(const std::string& name) {
  static constexpr std::string_view BYTE_ORDER_MARK = "\xEF\xBB\xBF";
  auto text = name.empty() ? std::nullopt : engine->resources.ReadText(name);
  if (text && text->starts_with(BYTE_ORDER_MARK)) text->erase(0, BYTE_ORDER_MARK.size());
  if (!text || !text->starts_with('{')) return text;
  try {
    return ToLines(Json::Parse(*text));
  } catch (const JsonError& error) {
    Log::Error("{}: {}", name, error.what());
    return std::nullopt;
  }
}

// Splits a text into lines. Also accepts Windows line ends.
static std::vector<std::string> SplitLines(const std::string& text) {
  std::vector<std::string> lines = StringUtils::Split(text, '\n');
  for (std::string& line : lines)
    if (line.ends_with('\r')) line.pop_back();
  return lines;
}

std::optional<std::string> Dialog::FindText(const std::string& path) const {
  auto text = ReadDialogue(dialogTextId.empty() ? path : "maps/" + dialogTextId);
  return text ? text : ReadDialogue(dialogTextAsset);
}

// --- from line to line -----------------------------------------------------------------------------------------------

void Dialog::Load(const std::string& path, Callback<> done) {
  onDone = std::move(done);
  const auto text = FindText(path);
  if (!text) {
    Log::Error("Error load text assets {}", path);
    return Close();
  }
  lines = SplitLines(*text);
  if (isRandomText && !lines.empty()) lines = {engine->random.Pick(lines)};
  lineIndex = -1;
  Object().Show();
  Skip();
}

void Dialog::OnSkip() {
  Skip();
  AudioManager2::Instance()->PlaySFX("clickText");
}

void Dialog::Skip() {
  const int last = static_cast<int>(lines.size()) - 1;
  if (lineIndex < last && HasTweens(*dialogText)) return CompleteTweens(*dialogText);
  while (lineIndex < last)
    if (const auto line = Line::Read(lines[static_cast<size_t>(++lineIndex)])) return Say(*line);
  Close();
}

void Dialog::Close() {
  Object().Hide();  // this also disables the component, so OnDisable calls Close again
  if (dialogText) KillTweens(*dialogText);
  std::exchange(onDone, {})();
}

// --- one line --------------------------------------------------------------------------------------------------------

void Dialog::Say(const Line& line) {
  SceneObject* speaker = ShowPortrait(line);
  const Ref<AudioClip>& voice = line.IsPlayers() ? myPlayerSound : opPlayerSound;
  talking.Stop();
  talking = Run(Talk(line.words, voice ? voice : engine->resources.Load<AudioClip>("Audio/pixelText")));
  if (!speaker) return;
  if (auto* frames = speaker->Get<ImageAnimate>()) frames->Play();
  if (auto* animator = speaker->Get<Animator>(); animator && !line.expression.empty()) animator->Play(line.expression);
}

// Shows and returns the speaker's portrait, and hides all others. If listCustomPlayer is used and has no portrait for the
// speaker, returns the previous speaker's portrait, which is then hidden.
SceneObject* Dialog::ShowPortrait(const Line& line) {
  if (!isUseCustomCharacter) {
    if (opPlayer) opPlayer->SetActive(!line.IsPlayers());
    if (myPlayer) myPlayer->SetActive(line.IsPlayers());
    return (line.IsPlayers() ? myPlayer : opPlayer).get();
  }
  for (const Ref<SceneObject>& portrait : listCustomPlayer) {
    const bool speaks = StringUtils::FoldCase(portrait->name) == StringUtils::FoldCase(line.portrait);
    portrait->SetActive(speaks);
    if (speaks) myPlayer = portrait;
  }
  return myPlayer.get();
}

// Types the words, with the sound of the voice. If the loading screen still covers the box, waits until it is gone.
Routine Dialog::Talk(std::string words, Ref<AudioClip> voice) {
  co_await Until([] { return !SceneLoading::IsCovering(); });
  TypewriterText::Type(*dialogText, words).OnEnd(this, &Dialog::OnTyped);
  while (voice && voice->Length() > 0) {
    co_await Seconds(voice->Length());
    AudioManager2::Instance()->PlaySFX(voice);
  }
}

void Dialog::OnTyped() {
  talking.Stop();
  for (const Ref<SceneObject>& portrait : {myPlayer, opPlayer})
    if (auto* frames = portrait ? portrait->Get<ImageAnimate>() : nullptr) frames->Stop();
  if (autoRun) Run(DelayedCall::Create(READING_SECONDS, [this] { Skip(); }));
}

void Dialog::Describe(Type<Dialog>& type) {
  type.Field("opPlayer", &Dialog::opPlayer)
      .Field("myPlayer", &Dialog::myPlayer)
      .Field("isUseCustomCharacter", &Dialog::isUseCustomCharacter)
      .Field("listCustomPlayer", &Dialog::listCustomPlayer)
      .Field("dialogText", &Dialog::dialogText)
      .Field("dialogTextId", &Dialog::dialogTextId)
      .Field("dialogTextAsset", &Dialog::dialogTextAsset)
      .Field("isRandomText", &Dialog::isRandomText)
      .Field("opPlayerSound", &Dialog::opPlayerSound)
      .Field("myPlayerSound", &Dialog::myPlayerSound)
      .Field("autoRun", &Dialog::autoRun)
      .Action("Load", static_cast<void (Dialog::*)()>(&Dialog::Load))
      .Action("OnSkip", &Dialog::OnSkip);
}
