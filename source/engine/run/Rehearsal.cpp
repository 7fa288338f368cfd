#include "engine/run/Rehearsal.h"

#include <fmt/core.h>
#include <sys/resource.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <numeric>

#include "engine/Engine.h"
#include "engine/base/LatestLines.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Screen.h"
#include "engine/files/Preferences.h"
#include "engine/scene/Scenes.h"
#include "engine/scene/World.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"
#include "engine/ui/Canvas.h"
#include "engine/ui/Find.h"
#include "engine/ui/Text.h"

namespace fs = std::filesystem;

namespace {

constexpr double FRAME = 1.0 / 60;
constexpr int LONGEST_WAIT = 30 * 60;  // frames
constexpr int TAP = 3;                 // frames from down to up

using Words = Rehearsal::Words;
using Condition = std::function<bool(const Words&)>;

std::function<void(Engine&)>& StartOfGame() {
  static std::function<void(Engine&)> start;
  return start;
}
std::map<std::string, Rehearsal::Verb>& Verbs() {
  static std::map<std::string, Rehearsal::Verb> verbs;
  return verbs;
}
std::map<std::string, Condition>& Conditions() {
  static std::map<std::string, Condition> conditions;
  return conditions;
}

// Words are parted by spaces; "several words" in quotes are one. What follows a # is for people.
Words Split(const std::string& line) {
  Words words;
  for (size_t at = 0; at < line.size();) {
    if (std::isspace(static_cast<unsigned char>(line[at]))) {
      ++at;
    } else if (line[at] == '#') {
      break;
    } else {
      const bool isQuoted = line[at] == '"';
      const size_t start = at + isQuoted;
      const size_t end = std::min(line.find_first_of(isQuoted ? "\"" : " \t", start), line.size());
      words.push_back(line.substr(start, end - start));
      at = end + isQuoted;
    }
  }
  return words;
}

double Number(const std::string& word) {
  if (const auto number = ReadNumber(word)) return *number;
  throw ExpectationError("\"" + word + "\" is no number");
}

const std::string& At(const Words& words, size_t index) {
  if (index < words.size()) return words[index];
  throw ExpectationError("a word is missing");
}

double ProcessorMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

std::string TextOf(const std::string& name) {
  const SceneObject* object = FindShown(name);
  const Text* text = object ? object->GetBelow<Text>() : nullptr;
  return text ? text->Plain() : "";
}

int CountShown(const std::string& name) {
  const auto count = [&](auto& self, const SceneObject& object) -> int {
    if (!object.IsActive()) return 0;
    int found = object.name == name ? 1 : 0;
    for (const auto& child : object.Children()) found += self(self, *child);
    return found;
  };
  int all = 0;
  for (const auto& root : engine->world.Roots()) all += count(count, *root);
  return all;
}

std::string PreferenceText(const std::string& key) {
  const Preferences& saved = engine->preferences;
  if (const std::string text = saved.GetText(key); !text.empty()) return text;
  if (const float decimal = saved.GetFloat(key); decimal != 0) return WriteNumber(decimal);
  return saved.Has(key) ? std::to_string(saved.GetInt(key)) : "";
}

void SetPreference(const std::string& key, const std::string& value) {
  const auto number = ReadNumber(value);
  if (!number)
    engine->preferences.SetText(key, value);
  else if (value.find('.') != value.npos)
    engine->preferences.SetFloat(key, static_cast<float>(*number));
  else
    engine->preferences.SetInt(key, static_cast<int>(*number));
}

const std::map<std::string, Condition> OWN_CONDITIONS = {
    {"scene", [](const Words& words) { return engine->scenes.Name() == At(words, 0); }},
    {"shown", [](const Words& words) { return FindShown(At(words, 0)) != nullptr; }},
    {"hidden", [](const Words& words) { return FindShown(At(words, 0)) == nullptr; }},
    {"text", [](const Words& words) { return TextOf(At(words, 0)).find(At(words, 1)) != std::string::npos; }},
    {"count", [](const Words& words) { return CountShown(At(words, 0)) == Number(At(words, 1)); }},
    {"preference", [](const Words& words) { return PreferenceText(At(words, 0)) == At(words, 1); }},
};

}  // namespace

void Rehearsal::SetStart(std::function<void(Engine&)> start) { StartOfGame() = std::move(start); }
void Rehearsal::AddVerb(const std::string& name, Verb verb) { Verbs()[name] = std::move(verb); }
void Rehearsal::AddCondition(const std::string& name, Condition condition) { Conditions()[name] = std::move(condition); }

Rehearsal::Rehearsal(std::string file) : file(std::move(file)) {
  settings.data = fs::temp_directory_path() / fmt::format("zarbo-{}-{}", getpid(), fs::path(this->file).stem().string());
  fs::remove_all(settings.data);
  ownsData = true;
  Log::SetListener([this](Log::Level level, const std::string& text) {
    if (level == Log::Level::ERROR) errors.push_back(text);
  });
}

Rehearsal::~Rehearsal() {
  game.reset();
  Log::SetListener(nullptr);
  if (ownsData) fs::remove_all(settings.data);
  if (!tornContent.empty()) fs::remove_all(tornContent);
}

bool Rehearsal::Play() {
  std::ifstream script(file);
  std::string text;
  int line = 0;
  try {
    if (!script) throw ExpectationError("can't be read");
    while (std::getline(script, text)) {
      ++line;
      if (const Words words = Split(text); !words.empty()) Perform(words);
    }
    Close();
    return true;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}:{}: {}\n    {}\n    The game's latest lines:\n", file, line, text, error.what());
    for (const std::string& said : Log::LatestLines()) fmt::print(stderr, "      {}\n", said);
    if (game) {
      const std::string picture = "build/pictures/" + fs::path(file).stem().string() + "-failed.png";
      if (game->screen.SavePicture(picture)) fmt::print(stderr, "    how it looked: {}\n", picture);
    }
    return false;
  }
}

Engine& Rehearsal::Game() {
  if (game) return *game;
  const auto start = std::chrono::steady_clock::now();
  game = std::make_unique<Engine>(settings);
  if (StartOfGame()) StartOfGame()(*game);
  opening = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  return *game;
}

void Rehearsal::Close() {
  game.reset();
  heldFingers.clear();
  if (!errors.empty()) throw ExpectationError("the game logged an error: " + std::exchange(errors, {}).front());
}

void Rehearsal::Restart() {
  Close();
  Game();
}

void Rehearsal::Frames(int count) {
  Engine& playing = Game();
  for (int i = 0; i < count; ++i) {
    if (beforeFrame) beforeFrame();
    const double before = ProcessorMilliseconds();
    playing.Frame(FRAME);
    frameCosts.push_back(static_cast<float>(ProcessorMilliseconds() - before));
    std::erase_if(errors, [&](const std::string& error) {
      return std::ranges::any_of(allowed, [&](const std::string& part) { return error.find(part) != error.npos; });
    });
    if (!errors.empty()) throw ExpectationError("the game logged an error: " + std::exchange(errors, {}).front());
  }
}

// In a folder that looks like the game's own.
void Rehearsal::Tear(const std::string& name, uintmax_t bytes) {
  if (tornContent.empty()) {
    tornContent = settings.data.string() + "-content";
    for (const auto& entry : fs::recursive_directory_iterator(settings.content)) {
      const fs::path link = tornContent / fs::relative(entry, settings.content);
      if (entry.is_directory())
        fs::create_directories(link);
      else
        fs::create_symlink(fs::absolute(entry), link);
    }
    settings.content = tornContent;
  }
  const fs::path whole = fs::read_symlink(tornContent / name);
  fs::remove(tornContent / name);
  fs::copy_file(whole, tornContent / name);
  fs::resize_file(tornContent / name, bytes);
}

bool Rehearsal::Holds(const Words& condition) {
  const std::string& name = At(condition, 0);
  const auto own = OWN_CONDITIONS.find(name);
  const auto added = Conditions().find(name);
  if (own == OWN_CONDITIONS.end() && added == Conditions().end()) throw ExpectationError("there is no condition " + name);
  return (own == OWN_CONDITIONS.end() ? added->second : own->second)({condition.begin() + 1, condition.end()});
}

// What is there in place of what was expected.
std::string Rehearsal::Describe(const Words& condition) {
  if (condition[0] == "scene") return "the scene is " + engine->scenes.Name();
  if (condition[0] == "text") return fmt::format("{} says \"{}\"", At(condition, 1), TextOf(At(condition, 1)));
  if (condition[0] == "count") return fmt::format("there are {}", CountShown(At(condition, 1)));
  if (condition[0] == "preference") return fmt::format("it is \"{}\"", PreferenceText(At(condition, 1)));
  return "it is not so";
}

glm::vec2 Rehearsal::Find(const std::string& what) {
  for (int i = 0; i < LONGEST_WAIT; ++i) {
    if (const SceneObject* found = FindShown(what)) return ScreenMiddle(*found);
    Frames(1);
  }
  throw ExpectationError("nothing shows \"" + what + "\"");
}

void Rehearsal::Perform(const Words& line) {
  const Words rest(line.begin() + 1, line.end());
  const auto word = [&](size_t index) -> const std::string& { return At(rest, index); };
  const auto fingerFor = [&](const std::string& what) { return heldFingers.try_emplace(what, nextFinger++).first->second; };

  const std::map<std::string, std::function<void()>> verbs = {
      {"size",
       [&] {
         settings.width = static_cast<int>(Number(word(0))), settings.height = static_cast<int>(Number(word(1)));
         if (game) game->screen.Resize(settings.width, settings.height);
       }},
      {"seed",
       [&] {
         settings.seed = static_cast<uint64_t>(Number(word(0)));
         if (game) game->random.Seed(settings.seed);
       }},
      {"data", [&] { settings.data = word(0), ownsData = false; }},
      {"date",
       [&] {
         Date date;
         if (std::sscanf((word(0) + " " + word(1)).c_str(), "%d-%d-%d %d:%d", &date.year, &date.month, &date.day, &date.hour,
                         &date.minute) != 5)
           throw ExpectationError("a date looks like 2026-12-24 18:30");
         Game().clock.SetDate(date);
       }},
      {"preference", [&] { Game(), SetPreference(word(0), word(1)); }},
      {"allow", [&] { allowed.push_back(word(0)); }},
      {"scene", [&] { Game().scenes.Load(word(0)), Frames(2); }},
      {"tap",
       [&] {
         const glm::vec2 point = Find(word(0));
         Game().input.Press(nextFinger, point), Frames(TAP);
         Game().input.Lift(nextFinger++), Frames(TAP);
       }},
      {"hold", [&] { Game().input.Press(fingerFor(word(0)), Find(word(0))), Frames(1); }},
      {"release", [&] { Game().input.Lift(fingerFor(word(0))), heldFingers.erase(word(0)), Frames(1); }},
      {"drag",
       [&] {
         const glm::vec2 start = Find(word(0));
         const Canvas* canvas = Game().world.Find<Canvas>();
         const float scale = canvas ? canvas->Scale() : 1;
         const glm::vec2 way = glm::vec2(Number(word(1)), Number(word(2))) * scale;
         const int frames = std::max(1, static_cast<int>(Number(word(3)) / FRAME));
         Game().input.Press(nextFinger, start);
         for (int i = 1; i <= frames; ++i) {
           Frames(1);
           Game().input.Move(nextFinger, start + way * (static_cast<float>(i) / static_cast<float>(frames)));
         }
         Frames(1), Game().input.Lift(nextFinger++), Frames(1);
       }},
      {"wheel", [&] { Game().input.Wheel(Find(word(0)), {0, Number(word(1))}), Frames(TAP); }},
      {"type", [&] { Game().input.Type(word(0)), Frames(TAP); }},
      {"key", [&] { Game().input.PressKey(word(0)), Frames(TAP), Game().input.LiftKey(word(0)), Frames(1); }},
      {"drop", [&] { Game().input.Drop(word(0)), Frames(1); }},
      {"wait",
       [&] {
         if (word(0) != "until") return Frames(static_cast<int>(std::lround(Number(word(0)) / FRAME)));
         const Words condition(rest.begin() + 1, rest.end());
         for (int i = 0; !Holds(condition); ++i) {
           if (i == LONGEST_WAIT) throw ExpectationError("not within 30 seconds: " + Describe(condition));
           Frames(1);
         }
       }},
      {"expect",
       [&] {
         if (!Holds(rest)) throw ExpectationError(Describe(rest));
       }},
      {"shot",
       [&] {
         const std::string picture = "build/pictures/" + word(0) + ".png";
         if (!Game().screen.SavePicture(picture)) throw ExpectationError("the picture can't be written");
       }},
      {"film",
       [&] {
         const int pictures = static_cast<int>(std::lround(Number(word(1)) * 30));
         for (int i = 1; i <= pictures; ++i) {
           if (!Game().screen.SavePicture(fmt::format("build/films/{}/{:04}.png", word(0), i)))
             throw ExpectationError("the pictures can't be written");
           Frames(2);
         }
       }},
      {"record",
       [&] {
         Game().sound.Record(rest.empty());
         if (!rest.empty() && !Game().sound.SaveRecorded("build/pictures/" + word(0) + ".wav"))
           throw ExpectationError("the sound can't be written");
       }},
      {"pause", [&] { Game().Pause(true); }},
      {"resume", [&] { Game().Pause(false); }},
      {"stall", [&] { Game().Frame(Number(word(0))); }},
      {"lose-sound", [&] { Game().sound.ChangeDevice(); }},
      {"torn", [&] { Tear(word(0), static_cast<uintmax_t>(Number(word(1)))); }},
      {"restart", [&] { Restart(); }},
  };

  if (const auto verb = verbs.find(line[0]); verb != verbs.end()) return verb->second();
  const auto verb = Verbs().find(line[0]);
  if (verb == Verbs().end()) throw ExpectationError("there is no verb " + line[0]);
  verb->second(*this, rest);
}

Rehearsal::Cost Rehearsal::GetCost() const {
  Cost cost;
  cost.frames = static_cast<int>(frameCosts.size());
  cost.firstPicture = opening + (frameCosts.empty() ? 0 : frameCosts.front() / 1e3);
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  cost.peakMemory = usage.ru_maxrss;
  if (frameCosts.empty()) return cost;
  constexpr size_t SECOND = 60;
  for (size_t i = SECOND; i <= frameCosts.size(); ++i) {
    const auto end = frameCosts.begin() + static_cast<ptrdiff_t>(i);
    cost.busiestSecond = std::max(cost.busiestSecond, std::accumulate(end - SECOND, end, 0.0) / SECOND);
  }
  std::vector<float> sorted = frameCosts;
  std::ranges::sort(sorted);
  cost.median = sorted[sorted.size() / 2];
  cost.slow = sorted[sorted.size() * 99 / 100];
  return cost;
}
