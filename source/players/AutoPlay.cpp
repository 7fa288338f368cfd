#include "players/AutoPlay.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Camera.h"
#include "engine/scene/World.h"
#include "engine/sound/AudioSource.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"
#include "engine/ui/Element.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/GameController.h"
#include "gameplay/HitLines.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/Tally.h"
#include "gameplay/stagecraft/TextGameController.h"
#include "hud/HealthBar.h"
#include "players/Rehearsal.h"
#include "stage/Dialog.h"
#include "stage/EventHandler.h"
#include "stage/StageShows.h"
#include "state/LevelController.h"

static constexpr float FRAME = 1 / 60.0f;
static constexpr float NEVER = 1e6f;                             // seconds late
static constexpr int TAP = 3, HALF_A_SECOND = 30, THOUGHT = 60;  // frames
static constexpr int SPELLING_FINGER = 9999;

static GameController& Game() { return *GameController::THIS; }

// Returns the point where a finger touches a lane: on the lower hit line, even if notes rise. In a duel, each board has its
// own line.
static glm::vec2 ButtonOf(const Board& board, int lane) {
  return {board.LaneX(lane),
          NoteTimeline::ins->isTwoBoppelMode ? board.LineY() : HitLines::ins->tTapArea->WorldPosition().y};
}

// Compares the music with the notes that have just passed the hit line. They pass it between two frames, so the music's
// position at that moment is interpolated.
void NoteSyncMeter::Look() {
  if (!GameController::THIS || !Game().isPlaying()) return sights.clear();
  const double heard = Game().musicController->musicPlayer->GetAudioSource()->Time();
  std::map<int, Sight> now;
  for (const BoxBase* note : NoteTimeline::ins->ActiveBoxes()) {
    const Sight sight = {note->board->DistanceToLine(*note), heard};
    now[note->boxID] = sight;
    const auto before = sights.find(note->boxID);
    if (before == sights.end() || before->second.height <= 0 || sight.height > 0) continue;
    const double part = before->second.height / (before->second.height - sight.height);
    const double time = before->second.heard + part * (heard - before->second.heard);
    furthest = std::max(furthest, std::abs(time - note->noteStartTime));
    ++notes;
  }
  sights = std::move(now);
}

void AutoPlay::Step() {
  watch.Look();
  if (!GameController::THIS) return;
  if (!watchesStories) Game().stageShows->SkipAnimationOld();
  if (!Game().isPlaying() && Game().gameState != GameController::GameState::PAUSE_TUTORIAL) return;
  if (song != GameController::THIS) {  // a new song counts its notes from 1 again
    touched.clear();
    lateness.clear();
    leastHealth = Game().healthBar->currentHealth;
  }
  song = GameController::THIS;
  leastHealth = std::min(leastHealth, Game().healthBar->currentHealth);
  const std::vector<BoxBase*> notes = NoteTimeline::ins->ActiveBoxes();
  LiftFingers(notes);
  if (manner == "hints") return TouchHinted(notes);
  if (manner == "anyhow") return TouchAnyhow();
  if (manner != "miss" && manner != "off") Touch(notes);
}

void AutoPlay::Touch(const std::vector<BoxBase*>& notes) {
  waited = Game().isPlaying() ? 0 : waited + FRAME;
  const float nextFrame = Game().GetCurrentTimePlay() + waited + FRAME;
  for (const BoxBase* note : notes) {
    if (!note->IsPlayedByPerson() || touched.contains(note->boxID)) continue;
    if (playsOnlyLowerBoard && note->board != NoteTimeline::ins->boards.front()) continue;
    if (NoteTimeline::TimeOnLine(*note) + Lateness(note->boxID) > nextFrame + FRAME / 2) continue;
    const bool isAstray = astray > 0 && engine->random.Range(0.0f, 1.0f) < astray;
    const int touchedLane = isAstray ? (note->lane + 1) % 4 : note->lane;
    touched.insert(note->boxID);
    return Press(note->boxID, ButtonOf(*note->board, touchedLane));  // touches only one note in each frame
  }
}

// Returns how many seconds late a note is touched, or NEVER if it is missed on purpose. This is decided only once for each
// note.
float AutoPlay::Lateness(int boxID) {
  const auto [known, isNew] = lateness.try_emplace(boxID, late);
  if (!isNew || (spread == 0 && missed == 0)) return known->second;
  float bell = -6;
  for (int i = 0; i < 12; ++i) bell += engine->random.Range(0.0f, 1.0f);
  const bool isMissed = engine->random.Range(0.0f, 1.0f) < missed;
  return known->second += isMissed ? NEVER : bell * spread;
}

void AutoPlay::TouchHinted(const std::vector<BoxBase*>& notes) {
  const Ref<SceneObject> before = std::exchange(hand, engine->world.FindObject("TutorialHand"));
  framesOfThought = hand && hand == before ? framesOfThought + 1 : 0;
  if (framesOfThought != THOUGHT) return;
  const glm::vec3 place = hand->WorldPosition();
  const auto note = std::ranges::find_if(
      notes, [&](const BoxBase* box) { return !box->isTouched && box->Object().WorldPosition().x == place.x; });
  Press(note == notes.end() ? 0 : (*note)->boxID, place);
}

void AutoPlay::TouchAnyhow() {
  if (!HitLines::ins->tTapArea) return;  // this mode has no lanes
  if (++framesOfThought % TAP != 0) return;
  const int tap = framesOfThought / TAP;
  Press(-tap, ButtonOf(*NoteTimeline::ins->boards.front(), tap % 4));
}

void AutoPlay::Press(int note, glm::vec2 place) {
  fingers[note] = {nextFinger, engine->clock.frame};
  engine->input.Press(nextFinger++, Camera::Main()->ToScreen({place, 0}));
}

void AutoPlay::LiftFingers(const std::vector<BoxBase*>& notes) {
  std::erase_if(fingers, [&](const auto& entry) {
    const auto& [boxID, finger] = entry;
    const auto note = std::ranges::find(notes, boxID, &BoxBase::boxID);
    const bool isHeld = note != notes.end() && (*note)->canTouchLong;
    if (isHeld || engine->clock.frame < finger.firstFrame + TAP) return false;
    engine->input.Lift(finger.id);
    return true;
  });
}

void AutoPlay::ReportSync(double most) {
  fmt::print("    {} notes, none further than {:.2f} ms from its sound\n", watch.notes, watch.furthest * 1000);
  if (watch.notes == 0) throw ExpectationError("no note has reached the line");
  if (watch.furthest > most) throw ExpectationError("the notes are too far from their sound");
  watch.notes = 0;
  watch.furthest = 0;
}

void AutoPlay::Tally() const {
  const GameController& game = Game();
  const ::Tally& tally = *::Tally::ins;
  const float now = game.healthBar->currentHealth;
  fmt::print(
      "    {} {}: {:.0f} s, score {}, accuracy {}, {} perfect, {} good, {} cool, {} bad, {} misses, health {}, at least "
      "{}\n",
      game.musicController->currentSong->id, EnumToName(LevelController::ins->gameDifficultMode), game.GetCurrentTimePlay(),
      tally.score, tally.GetAccuracy(), tally.perfectCount, tally.goodCount, tally.coolCount, tally.badCount,
      tally.missCount, now, std::min(now, leastHealth));
}

// Returns the pitch at the end of the recording, as a MIDI note; 0: silence.
static int HeardNote() {
  constexpr size_t WINDOW = 4410, SHORTEST = 40, LONGEST = 600;  // lengths in samples, at 44100 samples a second
  const std::vector<float>& recorded = engine->sound.Recorded();
  if (recorded.size() < 2 * (WINDOW + LONGEST)) throw ExpectationError("nothing has been recorded");
  const float* left = recorded.data() + recorded.size() - 2 * (WINDOW + LONGEST);
  const auto likeness = [left](size_t lag) {
    double sum = 0;
    for (size_t i = 0; i < WINDOW; ++i) sum += static_cast<double>(left[2 * i]) * left[2 * (i + lag)];
    return sum;
  };
  const double all = likeness(0);
  double before = all;
  for (size_t lag = SHORTEST; lag < LONGEST && all > 0; ++lag) {
    const double here = likeness(lag);
    if (here > 0.8 * all && here > before && here > likeness(lag + 1))
      return static_cast<int>(std::lround(69 + 12 * std::log2(44100.0 / static_cast<double>(lag) / 440)));
    before = here;
  }
  return 0;
}

// Taps the next letters, as fast as a quick player.
static void Spell(Rehearsal& rehearsal, size_t count) {
  if (!TextGameController::ins) throw ExpectationError("the stage asks for no word");
  const TextGameController& game = *TextGameController::ins;
  const std::string word = game.currentText.substr(static_cast<size_t>(game.currentIndex), count);
  for (const char letter : word) {
    const auto shows = [letter](const Ref<Text>& button) {
      return button->Object().IsActive() && button->IsEnabled() && button->text == std::string(1, letter);
    };
    const auto button = std::ranges::find_if(game.textList, shows);
    if (button == game.textList.end()) throw ExpectationError(fmt::format("no button shows {}", letter));
    engine->input.Press(SPELLING_FINGER, glm::vec2(ToScreen((*button)->Object())[3]));
    rehearsal.Frames(6);
    engine->input.Lift(SPELLING_FINGER);
    rehearsal.Frames(12);
  }
}

// --- verbs and conditions --------------------------------------------------------------------------------------------

using Words = Rehearsal::Words;

static double Number(const Words& words, size_t index) {
  const auto number = ParseNumber(words.at(index));
  if (!number) throw ExpectationError("\"" + words[index] + "\" isn't a number");
  return *number;
}

template <class E>
static E Name(const Words& words, size_t index, E otherwise) {
  if (index >= words.size()) return otherwise;
  if (const auto value = EnumFromName<E>(words[index])) return *value;
  throw ExpectationError("unknown value \"" + words[index] + "\"");
}

static void BeginSong(Rehearsal& rehearsal, const Words& words) {
  Engine& game = rehearsal.Game();
  rehearsal.Frames(1);  // remote values arrive in this frame; real players have them long before their first song
  LevelController& session = *LevelController::ins;
  session.gameDifficultMode = Name(words, 1, Difficulty::normal);
  session.StartGame(Name(words, 2, GameMode::FreePlay), words.at(0), false);
  if (words.size() > 3) session.GetCurrentSong()->startTime = static_cast<float>(Number(words, 3));
  game.scenes.Load(LevelController::GetSceneGameName());
  rehearsal.Frames(2);
}

void AutoPlay::ChangeManner(const Words& words) {
  static const std::set<std::string> MANNERS = {"perfect", "late", "human", "miss", "off", "hints", "anyhow"};
  manner = words.at(0);
  if (!MANNERS.contains(manner)) throw ExpectationError("unknown manner \"" + manner + "\"");
  const bool isHuman = manner == "human";
  playsOnlyLowerBoard = words.back() == "below";
  late = manner == "late" ? static_cast<float>(Number(words, 1)) : 0;
  spread = isHuman ? static_cast<float>(Number(words, 1)) : 0;
  missed = isHuman && words.size() > 2 ? static_cast<float>(Number(words, 2)) : 0;
  astray = isHuman && words.size() > 3 ? static_cast<float>(Number(words, 3)) : 0;
  lateness.clear();
}

void AutoPlay::AddVerbs() {
  static AutoPlay player;
  const auto playIn = [](Rehearsal& rehearsal) { rehearsal.beforeFrame = [] { player.Step(); }; };
  for (const std::string verb : {"song", "story"})
    Rehearsal::AddVerb(verb, [playIn, verb](Rehearsal& rehearsal, const Words& words) {
      player = {};
      player.watchesStories = verb == "story";
      playIn(rehearsal);
      BeginSong(rehearsal, words);
    });
  Rehearsal::AddVerb("read", [](Rehearsal& rehearsal, const Words&) {
    for (Ref<Dialog> dialog = engine->world.Find<Dialog>(); dialog && dialog->Object().IsActive(); dialog->OnSkip())
      rehearsal.Frames(HALF_A_SECOND);
  });
  Rehearsal::AddVerb("lanes", [playIn](Rehearsal& rehearsal, const Words& words) {
    if (!rehearsal.beforeFrame) player = {};  // forgets the previous rehearsal
    playIn(rehearsal);
    player.ChangeManner(words);
  });
  Rehearsal::AddVerb("chart", [](Rehearsal&, const Words& words) {
    Zarbo::NoteEventItem event(Zarbo::EventHandler::ID_FOR_ALL_NOTE, "", words.at(0), words.at(1), words.at(2), true,
                               NoteEventType::DATA_MUSIC_TRIGGER);
    Zarbo::EventHandler::ins->HandleEvent(event);
  });
  Rehearsal::AddVerb("skip", [](Rehearsal&, const Words& words) { Game().SkipTime(static_cast<float>(Number(words, 0))); });
  Rehearsal::AddVerb("spell", [](Rehearsal& rehearsal, const Words& words) {
    Spell(rehearsal, words.empty() ? std::string::npos : static_cast<size_t>(Number(words, 0)));
  });
  Rehearsal::AddVerb("starfish", [](Rehearsal&, const Words&) {
    while (!LuckyItemManager::ins->GenerateLuckyItem(LuckyItemType::LuckyStar)) continue;
  });
  Rehearsal::AddVerb("tally", [](Rehearsal&, const Words&) { player.Tally(); });
  Rehearsal::AddVerb("together", [](Rehearsal&, const Words& words) { player.ReportSync(Number(words, 0)); });
}

// Returns the result of a condition that wants the number words[index].
template <class N>
static std::string Compare(N found, const Words& words, size_t index = 0) {
  const auto number = static_cast<float>(found);
  return number == static_cast<float>(Number(words, index)) ? "" : "it is " + NumberToText(number);
}

static void AddConditions() {
  Rehearsal::AddCondition("state", [](const Words& words) -> std::string {
    using State = GameController::GameState;
    const State wanted = Name(words, 0, State::PREPARING);
    if (!GameController::THIS) return "no song is running";
    return Game().gameState == wanted ? "" : fmt::format("it is {}", EnumToName(Game().gameState));
  });
  Rehearsal::AddCondition("hits", [](const Words& words) {
    const std::map<std::string, int> counts = {{"PERFECT", Tally::ins->perfectCount},
                                               {"GOOD", Tally::ins->goodCount},
                                               {"COOL", Tally::ins->coolCount},
                                               {"BAD", Tally::ins->badCount}};
    return Compare(counts.at(words.at(0)), words, 1);
  });
  Rehearsal::AddCondition("heard", [](const Words& words) { return Compare(HeardNote(), words); });
  Rehearsal::AddCondition("misses", [](const Words& words) { return Compare(Tally::ins->missCount, words); });
  Rehearsal::AddCondition("accuracy", [](const Words& words) { return Compare(Tally::ins->GetAccuracy(), words); });
  Rehearsal::AddCondition("health", [](const Words& words) { return Compare(Game().healthBar->currentHealth, words); });
}

static const Rehearsal::VerbRegistration VERBS(AutoPlay::AddVerbs), CONDITIONS(AddConditions);
