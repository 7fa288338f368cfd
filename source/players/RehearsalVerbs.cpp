// The built-in verbs and conditions of scripts.
#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <filesystem>

#include "engine/Engine.h"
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
#include "players/Rehearsal.h"

namespace {

constexpr int LONGEST_WAIT = 30 * 60;  // frames
constexpr int TAP = 3;                 // frames between pressing and lifting a finger

using Words = Rehearsal::Words;
using Condition = Rehearsal::Condition;

std::map<std::string, Rehearsal::Verb>& Verbs() {
  static std::map<std::string, Rehearsal::Verb> verbs;
  return verbs;
}
std::map<std::string, Condition>& Conditions() {
  static std::map<std::string, Condition> conditions;
  return conditions;
}

double Number(const std::string& word) {
  if (const auto number = ParseNumber(word)) return *number;
  throw ExpectationError("\"" + word + "\" isn't a number");
}

const std::string& At(const Words& words, size_t index) {
  if (index < words.size()) return words[index];
  throw ExpectationError("an argument is missing");
}

std::string TextOf(const std::string& name) {
  const SceneObject* object = FindVisible(name);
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
  if (const float decimal = saved.GetFloat(key); decimal != 0) return NumberToText(decimal);
  return saved.Has(key) ? std::to_string(saved.GetInt(key)) : "";
}

void SetPreference(const std::string& key, const std::string& value) {
  const auto number = ParseNumber(value);
  if (!number)
    engine->preferences.SetText(key, value);
  else if (value.find('.') != value.npos)
    engine->preferences.SetFloat(key, static_cast<float>(*number));
  else
    engine->preferences.SetInt(key, static_cast<int>(*number));
}

std::string Unless(bool isMet, const std::string& found) { return isMet ? "" : found; }

const std::map<std::string, Condition> OWN_CONDITIONS = {
    {"scene",
     [](const Words& words) {
       const std::string& scene = engine->scenes.Name();
       return Unless(scene == At(words, 0), "the scene is " + scene);
     }},
    {"shown", [](const Words& words) { return Unless(FindVisible(At(words, 0)), "it isn't on the screen"); }},
    {"hidden", [](const Words& words) { return Unless(!FindVisible(At(words, 0)), "it is on the screen"); }},
    {"text",
     [](const Words& words) {
       const std::string text = TextOf(At(words, 0));
       return Unless(text.find(At(words, 1)) != text.npos, fmt::format("{} says \"{}\"", words[0], text));
     }},
    {"count",
     [](const Words& words) {
       const int count = CountShown(At(words, 0));
       return Unless(count == Number(At(words, 1)), fmt::format("there are {}", count));
     }},
    {"preference",
     [](const Words& words) {
       const std::string value = PreferenceText(At(words, 0));
       return Unless(value == At(words, 1), fmt::format("the value is \"{}\"", value));
     }},
};

}  // namespace

void Rehearsal::AddVerb(const std::string& name, Verb verb) { Verbs()[name] = std::move(verb); }
void Rehearsal::AddCondition(const std::string& name, Condition condition) { Conditions()[name] = std::move(condition); }

const std::map<std::string, Rehearsal::Verb> Rehearsal::OWN_VERBS = {
    {"size",
     [](Rehearsal& play, const Words& words) {
       play.settings.width = static_cast<int>(Number(At(words, 0)));
       play.settings.height = static_cast<int>(Number(At(words, 1)));
       if (play.game) play.game->screen.Resize(play.settings.width, play.settings.height);
     }},
    {"notches", [](Rehearsal& play,
                   const Words& words) { play.Game().screen.notches = {0, Number(At(words, 1)), 0, Number(At(words, 0))}; }},
    {"seed",
     [](Rehearsal& play, const Words& words) {
       play.settings.seed = static_cast<uint64_t>(Number(At(words, 0)));
       if (play.game) play.game->random.Seed(play.settings.seed);
     }},
    {"data", [](Rehearsal& play, const Words& words) { play.settings.data = At(words, 0), play.ownsData = false; }},
    {"date",
     [](Rehearsal& play, const Words& words) {
       Date date;
       if (std::sscanf((At(words, 0) + " " + At(words, 1)).c_str(), "%d-%d-%d %d:%d", &date.year, &date.month, &date.day,
                       &date.hour, &date.minute) != 5)
         throw ExpectationError("a date looks like 2026-12-24 18:30");
       play.Game().clock.SetDate(date);
     }},
    {"preference", [](Rehearsal& play, const Words& words) { play.Game(), SetPreference(At(words, 0), At(words, 1)); }},
    {"allow", [](Rehearsal& play, const Words& words) { play.allowed.push_back(At(words, 0)); }},
    {"scene", [](Rehearsal& play, const Words& words) { play.Game().scenes.Load(At(words, 0)), play.Frames(2); }},
    {"tap",
     [](Rehearsal& play, const Words& words) {
       const glm::vec2 point = play.Find(At(words, 0));
       play.Game().input.Press(play.nextFinger, point), play.Frames(TAP);
       play.Game().input.Lift(play.nextFinger++), play.Frames(TAP);
     }},
    {"hold",
     [](Rehearsal& play, const Words& words) {
       play.Game().input.Press(play.FingerFor(At(words, 0)), play.Find(At(words, 0))), play.Frames(1);
     }},
    {"release",
     [](Rehearsal& play, const Words& words) {
       play.Game().input.Lift(play.FingerFor(At(words, 0))), play.heldFingers.erase(At(words, 0)), play.Frames(1);
     }},
    {"drag",
     [](Rehearsal& play, const Words& words) {
       const glm::vec2 start = play.Find(At(words, 0));
       const Canvas* canvas = play.Game().world.Find<Canvas>();
       const float scale = canvas ? canvas->Scale() : 1;
       const glm::vec2 way = glm::vec2(Number(At(words, 1)), Number(At(words, 2))) * scale;
       const int frames = std::max(1, static_cast<int>(Number(At(words, 3)) / FRAME));
       play.Game().input.Press(play.nextFinger, start);
       for (int i = 1; i <= frames; ++i) {
         play.Frames(1);
         play.Game().input.Move(play.nextFinger, start + way * (static_cast<float>(i) / static_cast<float>(frames)));
       }
       play.Frames(1), play.Game().input.Lift(play.nextFinger++), play.Frames(1);
     }},
    {"wheel",
     [](Rehearsal& play, const Words& words) {
       play.Game().input.Wheel(play.Find(At(words, 0)), {0, Number(At(words, 1))}), play.Frames(TAP);
     }},
    {"type", [](Rehearsal& play, const Words& words) { play.Game().input.Type(At(words, 0)), play.Frames(TAP); }},
    {"key",
     [](Rehearsal& play, const Words& words) {
       play.Game().input.PressKey(At(words, 0)), play.Frames(TAP), play.Game().input.LiftKey(At(words, 0)), play.Frames(1);
     }},
    {"drop", [](Rehearsal& play, const Words& words) { play.Game().input.DropFile(At(words, 0)), play.Frames(1); }},
    {"wait",
     [](Rehearsal& play, const Words& words) {
       if (At(words, 0) != "until") return play.Frames(static_cast<int>(std::lround(Number(At(words, 0)) / FRAME)));
       const Words condition(words.begin() + 1, words.end());
       for (int i = 0;; ++i) {
         const std::string found = Check(condition);
         if (found.empty()) return;
         if (i == LONGEST_WAIT) throw ExpectationError("not within 30 seconds: " + found);
         play.Frames(1);
       }
     }},
    {"expect",
     [](Rehearsal&, const Words& words) {
       if (const std::string found = Check(words); !found.empty()) throw ExpectationError(found);
     }},
    {"shot",
     [](Rehearsal& play, const Words& words) {
       const std::string picture = "build/pictures/" + At(words, 0) + ".png";
       if (!play.Game().screen.SaveScreenshot(picture)) throw ExpectationError("the picture can't be written");
     }},
    {"film",
     [](Rehearsal& play, const Words& words) {
       const int pictures = static_cast<int>(std::lround(Number(At(words, 1)) * 30));
       for (int i = 1; i <= pictures; ++i) {
         if (!play.Game().screen.SaveScreenshot(fmt::format("build/films/{}/{:04}.png", At(words, 0), i)))
           throw ExpectationError("the pictures can't be written");
         play.Frames(2);
       }
     }},
    {"record",
     [](Rehearsal& play, const Words& words) {
       play.Game().sound.Record(words.empty());
       if (!words.empty() && !play.Game().sound.SaveRecording("build/pictures/" + At(words, 0) + ".wav"))
         throw ExpectationError("the sound can't be written");
     }},
    {"pause", [](Rehearsal& play, const Words&) { play.Game().Pause(true); }},
    {"resume", [](Rehearsal& play, const Words&) { play.Game().Pause(false); }},
    {"stall", [](Rehearsal& play, const Words& words) { play.Game().RunFrame(Number(At(words, 0))); }},
    {"lose-sound", [](Rehearsal& play, const Words&) { play.Game().sound.ChangeDevice(); }},
    {"torn", [](Rehearsal& play,
                const Words& words) { play.ShortenFile(At(words, 0), static_cast<uintmax_t>(Number(At(words, 1)))); }},
    {"restart", [](Rehearsal& play, const Words&) { play.Restart(); }},
};

void Rehearsal::Perform(const Words& line) {
  const auto own = OWN_VERBS.find(line[0]);
  const auto added = Verbs().find(line[0]);
  if (own == OWN_VERBS.end() && added == Verbs().end()) throw ExpectationError("there is no verb " + line[0]);
  (own == OWN_VERBS.end() ? added->second : own->second)(*this, {line.begin() + 1, line.end()});
}

int Rehearsal::FingerFor(const std::string& what) { return heldFingers.try_emplace(what, nextFinger++).first->second; }

std::string Rehearsal::Check(const Words& condition) {
  const std::string& name = At(condition, 0);
  const auto own = OWN_CONDITIONS.find(name);
  const auto added = Conditions().find(name);
  if (own == OWN_CONDITIONS.end() && added == Conditions().end()) throw ExpectationError("there is no condition " + name);
  return (own == OWN_CONDITIONS.end() ? added->second : own->second)({condition.begin() + 1, condition.end()});
}

glm::vec2 Rehearsal::Find(const std::string& what) {
  for (int i = 0; i < LONGEST_WAIT; ++i) {
    if (const SceneObject* found = FindVisible(what)) return VisibleMiddle(*found);
    Frames(1);
  }
  throw ExpectationError("\"" + what + "\" isn't on the screen");
}
