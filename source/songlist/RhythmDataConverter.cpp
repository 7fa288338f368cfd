#include "songlist/RhythmDataConverter.h"

#include <unicode/uchar.h>
#include <unicode/unistr.h>

#include <algorithm>
#include <filesystem>

#include "ads/AdUnlock.h"
#include "audio/AudioManager2.h"
#include "audio/SongAnalysisTask.h"
#include "core/GameAnalytics.h"
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "engine/base/Locale.h"
#include "engine/files/TemporaryCopy.h"
#include "engine/platform/PlatformServices.h"
#include "engine/touch/Input.h"
#include "engine/ui/GlyphCache.h"
#include "engine/ui/RichText.h"
#include "scenes/SelectMode.h"
#include "state/LevelController.h"
#include "state/stores/LocalRepositories.h"
#include "travel/SceneController.h"
#include "ui/ToastManager.h"

REGISTER_TYPE(RhythmDataConverter);

static constexpr float SHORTEST = 20, LONGEST = 6 * 60;  // allowed length of a song, in seconds
static constexpr size_t FEWEST_ONSETS = 20;
// Minimum seconds for filling the progress bar and for drawing the notes, because the analysis can be too fast to see.
static constexpr float ANALYSIS_SECONDS = 1.5f, DRAWING_SECONDS = 0.7f;

void RhythmDataConverter::Describe(Type<RhythmDataConverter>& type) {
  type.Field("hint", &RhythmDataConverter::hint)
      .Field("choice", &RhythmDataConverter::choice)
      .Action("ChooseSong", &RhythmDataConverter::ChooseSong)
      .Field("listening", &RhythmDataConverter::listening)
      .Field("songName", &RhythmDataConverter::songName)
      .Field("percent", &RhythmDataConverter::percent)
      .Field("bar", &RhythmDataConverter::bar)
      .Field("picture", &RhythmDataConverter::picture)
      .Field("characterSelect", &RhythmDataConverter::characterSelect);
}

void RhythmDataConverter::OnStart() {
  hint->SetActive(!engine->platform.fileChooser);
  choice->SetActive(engine->platform.fileChooser != nullptr);
  engine->input.onDropFile.Add(this, [this](const std::string& file) { StartLoadData(file); });
}

void RhythmDataConverter::ChooseSong() { engine->platform.fileChooser->ChooseSound(); }

void RhythmDataConverter::StartLoadData(const std::string& file) {
  if (!analysis.IsRunning() && !characterSelect->IsOpen()) analysis = Run(AnalyzeCustomClipRoutine(file));
}

// --- listening -------------------------------------------------------------------------------------------------------

static constexpr const char* NO_SOUND = "The toad can't play that.\nIt should be an mp3, ogg or wav file.";

// Returns why the song can't be played, or null.
static const char* FindProblem(const CustomSongData& song) {
  if (song.length == 0) return NO_SOUND;
  if (song.length < SHORTEST) return "That is too short to sing:\nit needs at least 20 seconds.";
  if (song.length > LONGEST) return "That is too long to sing:\n6 minutes is the limit.";
  if (song.onsets.size() < FEWEST_ONSETS) return "The toad hears nothing in it\nthat you could sing.";
  return nullptr;
}

static bool CanBeRead(const std::string& word) {
  const auto letters = icu::UnicodeString::fromUTF8(word);
  for (int32_t i = 0; i < letters.length(); ++i)
    if (u_isalnum(letters.char32At(i))) return true;
  return false;
}

// Makes a title from the file's name. Leaves out letters that the game's fonts can't show, and words that have no letters
// left.
static std::string TitleOf(const std::string& file) {
  std::string title = std::filesystem::path(file).stem().string();
  std::ranges::replace(title, '_', ' ');
  std::string known = engine->glyphs.RemoveUnsupported(title);
  if (known != title) {
    for (const char bracket : {'(', ')', '[', ']'}) std::ranges::replace(known, bracket, ' ');
    std::vector<std::string> words = StringUtils::Split(known, ' ');
    std::erase_if(words, [](const std::string& word) { return !CanBeRead(word); });
    title = StringUtils::Join(words, " ");
  }
  if (!CanBeRead(title)) return "your song";
  return Locale::Utf16Length(title) > 26 ? Locale::Utf16Prefix(title, 25) + "…" : title;
}

Routine RhythmDataConverter::AnalyzeCustomClipRoutine(std::string file) {
  title = TitleOf(file);
  songName->text = EscapeTags(title);
  picture->Clear();
  ShowProgress(0);
  listening->Show();
  const auto copy = std::make_shared<TemporaryCopy>(file);
  co_await Until([copy] { return copy->IsDone(); });
  co_await ListenRoutine(copy->Path());
  listening->Hide();
  if (customData->length == 0) Log::Warning("File load error.\n{}", file);
  if (const char* problem = FindProblem(*customData)) co_return ToastManager::Instance()->showToast(problem);

  Log::Info("Onset count {}", customData->onsets.size());
  const std::shared_ptr<AudioClip> clip = AudioClip::ReadInBackground(copy->Path(), title, customData->length);
  customClip = {clip.get(), [clip, copy](AudioClip*) {}};  // keeps the copied file until the clip is deleted
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  characterSelect->Open([this] { EnterGame(); });
  GameAnalytics::SendDesignEvent("DataConvert:end-load-data");
}

// Analyses the file while a progress bar fills up, which takes at least ANALYSIS_SECONDS. After the analysis, reveals the
// picture of the notes step by step, but never gets ahead of the bar.
Routine RhythmDataConverter::ListenRoutine(std::string file) {
  SongAnalysisTask song(file, LONGEST);
  float progress = 0;
  const auto moveBar = [&] {
    progress = std::min(progress + engine->clock.delta / ANALYSIS_SECONDS, song.Progress());
    ShowProgress(progress);
  };
  for (; !song.IsDone(); co_await NextFrame()) moveBar();
  customData = std::make_shared<CustomSongData>(song.Result());
  if (FindProblem(*customData)) co_return;
  picture->Show(ChooseNotes(*customData, LevelController::ins->gameDifficultMode), customData->length);
  for (float drawn = 0; drawn < 1; drawn = std::min(drawn + engine->clock.delta / DRAWING_SECONDS, progress)) {
    moveBar();
    picture->Reveal(drawn);
    co_await NextFrame();
  }
}

void RhythmDataConverter::ShowProgress(float part) {
  bar->amount = part;
  percent->text = std::to_string(static_cast<int>(part * 100)) + "%";
}

// --- on to the game --------------------------------------------------------------------------------------------------

void RhythmDataConverter::EnterGame() {
  WatchAdOnce(*this, [this] { OnEnterGameAdRewarded(); }, "");
}

void RhythmDataConverter::OnEnterGameAdRewarded() {
  Run(PrepareSongRoutine(GameMode::FreePlay, false));
  GameAnalytics::SendDesignEvent("DataConvert:start-game");
}

// Starts the song on the stage that the player has chosen, or else on the stage of a random song.
Routine RhythmDataConverter::PrepareSongRoutine(GameMode mode, bool isTryWeek) {
  LevelController& session = *LevelController::ins;
  SongPtr ofStage = session.GetSong(LocalRepositories::Instance().GetCharacterChoiceStore().MapInUseCharacter());
  if (!ofStage) ofStage = session.SetRandomSong();  // the player has chosen no stage, or a stage without a song
  session.isSwapCharacter = false;
  if (const auto* chosen = Object().GetBelow<SelectMode>()) session.gameDifficultMode = chosen->currentDifficultMode;
  auto data = std::make_shared<CustomSongData>(*customData);
  data->onsets = ChooseNotes(*customData, session.gameDifficultMode);
  session.SetCustomSong(MakeSong(*ofStage), data, customClip);
  AudioManager2::Instance()->StopBGM();
  co_await SceneController::Of(*this).StartSongRoutine(session.listSong[0], mode, session.gameDifficultMode, isTryWeek);
}

// Creates the song for the player's sound file: a copy of `ofStage`, the song whose stage is used. Changes the title of the
// copy, and the values that only fit `ofStage`.
SongPtr RhythmDataConverter::MakeSong(const Song& ofStage) const {
  auto song = std::make_shared<Song>(ofStage);
  song->songName = title;
  song->speedMultipleEasy = song->speedMultiple = song->speedMultipleHard = 1;
  song->isDataSwap = false;
  song->unlock = true;
  song->lastKey = 0;
  return song;
}
