#include "modes/chartest/Shell.h"

#include <algorithm>

#include "engine/Engine.h"
#include "engine/motion/Tween.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/NoteTimeline.h"

REGISTER_TYPE(Shell);

static constexpr float NEAR = 2.4f;          // the shell opens when a note is this close to the hit line, in world units
static constexpr float CLOSING_TIME = 0.1f;  // seconds

void Shell::Sing(const BoxBase& note) {
  singsUntil = engine->clock.game + note.midiLengthNote + CLOSING_TIME;
  CompleteTweens(Object());
  Punch(Object(), ShakenProperty::SCALE, 0.3f, {0.12f, -0.12f, 0}, 6);
  tune->Play();
}

bool Shell::IsNoteNear() const {
  return std::ranges::any_of(NoteTimeline::ins->ActiveBoxes(), [this](const BoxBase* note) {
    return note->lane == lane && !note->isTouched && note->board->DistanceToLine(*note) < NEAR;
  });
}

void Shell::OnLateUpdate() {
  const bool isOpen = engine->clock.game < singsUntil || IsNoteNear();
  Object().Need<SpriteRenderer>().sprite = isOpen ? open : shut;
}

void Shell::Describe(Type<Shell>& type) {
  type.Field("lane", &Shell::lane).Field("shut", &Shell::shut).Field("open", &Shell::open).Field("tune", &Shell::tune);
}
