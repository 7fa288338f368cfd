#include "gameplay/stagecraft/BelowHitLine.h"

#include "gameplay/Board.h"
#include "gameplay/NoteTimeline.h"

void BelowHitLine::OnLateUpdate() {
  const Ref<NoteTimeline>& notes = NoteTimeline::ins;
  if (!notes || notes->boards.empty() || !notes->boards.front()->perfectArea) return;  // some modes have no hit line
  const Board& board = *notes->boards.front();
  glm::vec3 place = Object().WorldPosition();
  place.y = board.LineY() + (board.isNoteDownToUp ? distance : -distance);
  Object().SetWorldPosition(place);
}

REGISTER_TYPE(BelowHitLine);
