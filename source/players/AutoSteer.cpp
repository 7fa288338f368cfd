#include "players/AutoSteer.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "engine/draw/Screen.h"
#include "engine/sound/AudioSource.h"
#include "engine/touch/Input.h"
#include "modes/ballhop/GameTheme.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/SkipballGameManager.h"
#include "players/Rehearsal.h"
#include "ui/SettingController.h"

namespace {

constexpr int FINGER = 20000;

// Measures how far apart the ball's landings and the music are. It uses only what players see and hear: the positions of the
// ball, the platform and the music.
struct HopWatch {
  struct Sight {
    float ahead;   // distance from the ball to the platform
    double heard;  // position of the music, in seconds
  };
  Ref<Platform> goal;
  Sight before{};
  int hops = 0;
  double furthest = 0;

  bool Look(const Player& player) {  // returns true when the ball has a new platform to go to
    const double heard = MusicController::ins->musicPlayer->GetAudioSource()->Time();
    const float ball = player.Object().position.z;
    if (goal && goal->noteData) {
      const Sight now = {goal->Object().position.z - ball, heard};
      if (before.ahead > 0 && now.ahead <= 0) {
        const double time = before.heard + before.ahead / (before.ahead - now.ahead) * (now.heard - before.heard);
        furthest = std::max(furthest, std::abs(time - goal->noteData->time));
        ++hops;
      }
    }
    const Ref<Platform> next = SkipballGameManager::ins->levelGenerator->GetSpecificPlatform(1);
    const bool isNew = next != goal;
    goal = next;
    before = {goal->Object().position.z - ball, heard};
    return isNew;
  }
};

struct Helm {
  std::string manner;
  // The arguments of `steer human` in a script. `moves`: how many seconds a move to the next platform takes. `spread`: a
  // move ends up to twice this far from the platform's middle, in world units.
  float moves = 0, spread = 0;
  // The current move: where it started, how far from the platform's middle it will end, and how many seconds ago it started
  float from = 0, astray = 0, since = 0;
  bool isDown = false;
  HopWatch watch;

  void Step() {
    const SkipballGameManager* run = SkipballGameManager::ins.get();
    if (!run || !MusicController::ins->isSongRunning) {
      watch.goal = nullptr;
      return Lift();
    }
    if (watch.Look(*run->player)) {
      from = run->player->offsetX;
      astray = spread * (engine->random.Range(-1.0f, 1.0f) + engine->random.Range(-1.0f, 1.0f));
      since = 0;
    }
    since += engine->clock.delta;
    if (!isDown) return Put(*run->player, run->player->offsetX);
    const float part = moves > 0 ? std::min(since / moves, 1.0f) : 1;
    Put(*run->player, from + (Goal() - from) * part * part * (3 - 2 * part));
  }

  float Goal() const {
    constexpr float BESIDE = 3;
    const float middle = watch.goal->Object().position.x;
    if (manner == "miss") return middle + (middle > 0 ? -BESIDE : BESIDE);
    return std::clamp(middle + astray, -Player::MOST_OFFSET, Player::MOST_OFFSET);
  }

  // Puts the finger where it steers the ball to x.
  void Put(const Player& ball, float x) {
    const glm::vec2 middle(engine->screen.Width() / 2.0f, engine->screen.Height() * 0.08f);
    const float unit = ball.WaterXAt(middle + glm::vec2(1, 0)) - ball.WaterXAt(middle);
    const glm::vec2 place = middle + glm::vec2(x / SettingController::PlayerSensitivity / unit, 0);
    if (std::exchange(isDown, true))
      engine->input.Move(FINGER, place);
    else
      engine->input.Press(FINGER, place);
  }

  void Lift() {
    if (std::exchange(isDown, false)) engine->input.Lift(FINGER);
  }
};

void ExpectHops(HopWatch& watch, double most) {
  fmt::print("    {} hops, none further than {:.2f} ms from its note\n", watch.hops, watch.furthest * 1000);
  if (watch.hops == 0) throw ExpectationError("no platform was reached");
  if (watch.furthest > most) throw ExpectationError("the landings are too far from their notes");
  watch = {};
}

}  // namespace

void AutoSteer::AddVerbs() {
  static Helm helm;
  Rehearsal::AddVerb("steer", [](Rehearsal& rehearsal, const Rehearsal::Words& words) {
    const auto number = [&](size_t i) {
      return static_cast<float>(i < words.size() ? ParseNumber(words[i]).value_or(0) : 0);
    };
    helm.manner = words.at(0);
    helm.moves = number(1);
    helm.spread = number(2);
    rehearsal.beforeFrame = [] { helm.Step(); };
    if (helm.manner != "off") return;
    helm.Lift();
    rehearsal.beforeFrame = nullptr;
  });
  Rehearsal::AddVerb("hour", [](Rehearsal&, const Rehearsal::Words& words) {
    SkipballGameManager::ins->gameTheme->SetTheme(static_cast<int>(ParseNumber(words.at(0)).value_or(0)));
  });
  Rehearsal::AddVerb("hops", [](Rehearsal&, const Rehearsal::Words& words) {
    ExpectHops(helm.watch, ParseNumber(words.at(0)).value_or(0));
  });
}

static const Rehearsal::VerbRegistration VERBS(AutoSteer::AddVerbs);
