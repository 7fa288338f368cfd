#include "players/Monkey.h"

#include <algorithm>
#include <numeric>

#include "engine/Engine.h"
#include "engine/base/Log.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Screen.h"
#include "engine/platform/Fakes.h"
#include "engine/scene/Scenes.h"
#include "engine/sound/Sound.h"
#include "engine/touch/Input.h"
#include "engine/ui/Canvases.h"
#include "engine/ui/Controls.h"
#include "engine/ui/Find.h"
#include "ui/BackKey.h"

static constexpr double LONGEST_WITHOUT_CONTROLS = 20;  // seconds
static constexpr int OTHER_PLACES = 3;                  // weight of a tap at a random place; each button has the weight 1

const std::vector<Monkey::Habit> Monkey::HABITS = {
    {30, &Monkey::Tap},         {8, &Monkey::TapTwice}, {4, &Monkey::TapHastily},  {10, &Monkey::LayDownFingers},
    {10, &Monkey::LiftFingers}, {6, &Monkey::Drag},     {2, &Monkey::PressEscape}, {2, &Monkey::LeaveAndReturn},
    {1, &Monkey::TurnScreen},   {12, &Monkey::Look},    {1, &Monkey::Stall},       {1, &Monkey::LoseSound},
    {1, &Monkey::ChangeAds},
};

Monkey::Monkey(Rehearsal& play)
    : play(play), firstScene(play.Game().scenes.Name()), lastControlTime(play.Game().clock.real) {}

void Monkey::Play(double seconds) {
  const int all = std::accumulate(HABITS.begin(), HABITS.end(), 0, [](int sum, const Habit& h) { return sum + h.share; });
  const uint64_t last = play.FramesPlayed() + static_cast<uint64_t>(seconds * 60);
  while (play.FramesPlayed() < last) {
    if (engine->IsQuitting()) Reopen();
    CheckThatItIsNotStuck();
    int choice = engine->random.Range(0, all);
    const Habit* habit = HABITS.data();
    for (; choice >= habit->share; ++habit) choice -= habit->share;
    (this->*habit->act)();
    Wait(0, 0.5f);
  }
  while (!fingers.empty()) LiftFingers();
  if (engine->IsQuitting()) Reopen();
}

void Monkey::Tap() {
  const int64_t finger = Press(Somewhere());
  Wait(0, 0.15f);
  engine->input.Lift(finger);
}

void Monkey::TapTwice() {
  const glm::vec2 point = Somewhere();
  for (int i = 0; i < 2; ++i) {
    const int64_t finger = Press(point);
    Wait(0, 0.05f);
    engine->input.Lift(finger);
    Wait(0, 0.1f);
  }
}

void Monkey::TapHastily() {
  for (int i = engine->random.Range(3, 10); i > 0; --i) Tap();
}

void Monkey::LayDownFingers() {
  for (int i = engine->random.Range(1, 5); i > 0; --i) fingers.push_back(Press(Somewhere()));
}

void Monkey::LiftFingers() {
  for (int i = engine->random.Range(1, 5); i > 0 && !fingers.empty(); --i) {
    engine->input.Lift(fingers.front());
    fingers.erase(fingers.begin());
  }
  Wait(0, 0);
}

void Monkey::Drag() {
  const glm::vec2 start = Somewhere(), end = Somewhere();
  const int64_t finger = Press(start);
  const int steps = engine->random.Range(2, 30);
  for (int i = 1; i <= steps; ++i) {
    Wait(0, 0);
    engine->input.Move(finger, glm::mix(start, end, static_cast<float>(i) / static_cast<float>(steps)));
  }
  engine->input.Lift(finger);
}

void Monkey::PressEscape() {
  Log::Info("monkey: Escape");
  engine->input.PressKey("Escape");
  Wait(0, 0.1f);
  engine->input.LiftKey("Escape");
}

void Monkey::LeaveAndReturn() {
  Log::Info("monkey: leaves the game, and returns");
  engine->Pause(true);
  Wait(0, 2);
  engine->Pause(false);
}

void Monkey::TurnScreen() {
  static const std::vector<glm::ivec2> SIZES = {{540, 960}, {540, 1200}, {768, 1024}, {1280, 720}, {320, 480}};
  const glm::ivec2 size = engine->random.Pick(SIZES);
  Log::Info("monkey: {} x {}", size.x, size.y);
  engine->screen.Resize(size.x, size.y);
}

void Monkey::Stall() {
  const float seconds = engine->random.Range(0.1f, 10.0f);
  Log::Info("monkey: a frame of {:.1f} s", seconds);
  play.Game().RunFrame(seconds);
}

void Monkey::LoseSound() {
  Log::Info("monkey: another sound device");
  engine->sound.ChangeDevice();
}

void Monkey::ChangeAds() {
  using Mode = FakeAds::Mode;
  static const std::vector<Mode> MODES = {Mode::CARD, Mode::COLLECT, Mode::SKIP, Mode::FAIL, Mode::ALL_KINDS};
  const Mode mode = engine->random.Pick(MODES);
  Log::Info("monkey: advertisements in mode {}", static_cast<int>(mode));
  dynamic_cast<FakeAds&>(*engine->platform.ads).mode = mode;
}

void Monkey::Look() { Wait(0.5f, 4); }

void Monkey::Reopen() {
  // With the old seed, this random tester would repeat its actions.
  play.Settings().seed = static_cast<uint64_t>(engine->random.Range(0, 1 << 30));
  fingers.clear();
  play.Restart();
  engine->scenes.Load(firstScene);
  play.Frames(2);
  lastControlTime = engine->clock.real;
}

void Monkey::CheckThatItIsNotStuck() {
  const std::vector<const Touchable*> controls = ReachableControls();
  if (!controls.empty()) lastControlTime = engine->clock.real;
  if (engine->clock.real - lastControlTime > LONGEST_WITHOUT_CONTROLS)
    throw ExpectationError("nothing could be pressed for 20 seconds");
  const auto goesBack = [](const Touchable* control) { return control->Object().Get<BackKey>() != nullptr; };
  if (std::ranges::count_if(controls, goesBack) > 1) throw ExpectationError("several controls would react to the back key");
}

glm::vec2 Monkey::Somewhere() {
  const glm::vec2 size(engine->screen.Width(), engine->screen.Height());
  const glm::vec2 anywhere = size * glm::vec2(engine->random.Range(0.0f, 1.0f), engine->random.Range(0.0f, 1.0f));
  const std::vector<const Touchable*> controls = ReachableControls();
  const auto choice = static_cast<size_t>(engine->random.Range(0, static_cast<int>(controls.size()) + OTHER_PLACES));
  if (choice >= controls.size()) return anywhere;
  const SceneObject& chosen = controls[choice]->Object();
  Log::Info("monkey: {}", chosen.Path());
  return VisibleMiddle(chosen);
}

int64_t Monkey::Press(glm::vec2 point) {
  engine->input.Press(nextFinger, point);
  return nextFinger++;
}

void Monkey::Wait(float least, float most) { play.Frames(1 + static_cast<int>(60 * engine->random.Range(least, most))); }

static const Rehearsal::VerbRegistration VERBS([] {
  Rehearsal::AddVerb("monkey", [](Rehearsal& play, const Rehearsal::Words& words) {
    const auto seconds = words.empty() ? std::nullopt : ParseNumber(words[0]);
    if (!seconds) throw ExpectationError("expected a number of seconds");
    Monkey(play).Play(*seconds);
  });
});
