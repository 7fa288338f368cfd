#include "players/AutoAim.h"

#include <algorithm>
#include <array>

#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/draw/Screen.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"
#include "modes/shooting/GunController.h"
#include "players/Rehearsal.h"

void AutoAim::AddVerbs() {
  static AutoAim player;
  Rehearsal::AddVerb("aim", [](Rehearsal& rehearsal, const Rehearsal::Words& words) {
    if (words.at(0) != "perfect") throw ExpectationError("expected \"aim perfect\"");
    player = {};
    rehearsal.beforeFrame = [before = rehearsal.beforeFrame] {
      if (before) before();
      player.Step();
    };
  });
}

void AutoAim::Step() {
  const auto* gun = engine->world.Find<GunController>();
  if (gun && MusicController::ins && MusicController::ins->isSongRunning) return Draw(*gun, Target());
  if (sightAtPress != NOWHERE) engine->input.Lift(FINGER);
  sightAtPress = NOWHERE;
}

// Returns where the gun should be in the next frame, as an x in world units.
float AutoAim::Target() {
  const NoteTimeline& notes = *NoteTimeline::ins;
  constexpr float FRAME = 1 / 60.0f;
  std::array<float, 4> nextOf;  // the time of each lane's next note
  nextOf.fill(NOWHERE);
  const BoxBase* held = nullptr;
  for (const BoxBase* box : notes.ActiveBoxes()) {
    if (!box->IsPlayedByPerson()) continue;
    if (box->canTouchLong) held = box;
    float& next = nextOf.at(static_cast<size_t>(box->lane));
    if (!box->isTouched) next = std::min(next, NoteTimeline::TimeOnLine(*box));
  }
  const auto due = std::ranges::min_element(nextOf);
  const bool isNow = *due <= MusicController::ins->GetCurrentTimePlay() + FRAME * 1.5f;
  const auto lane = isNow ? due : std::ranges::max_element(nextOf);
  return notes.boards.front()->LaneX(held && !isNow ? held->lane : static_cast<int>(lane - nextOf.begin()));
}

void AutoAim::Draw(const GunController& gun, float x) {
  const float width = static_cast<float>(engine->screen.Width());
  const glm::vec2 start = {width / 2, static_cast<float>(engine->screen.Height()) / 4};
  if (sightAtPress == NOWHERE) {
    sightAtPress = gun.gunSightTrans->position.x;
    return engine->input.Press(FINGER, start);
  }
  const float way = (x - sightAtPress) / (gun.gunPosXMax - gun.gunPosXMin) / 2;
  engine->input.Move(FINGER, start + glm::vec2(way * width, 0));
}

static const Rehearsal::VerbRegistration VERBS(AutoAim::AddVerbs);
