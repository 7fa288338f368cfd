#include "gameplay/Finale.h"

#include <algorithm>

#include "audio/MusicController.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "stage/Character.h"
#include "stage/MapData.h"

REGISTER_TYPE(Finale);

void Finale::OnUpdate() {
  if (hasBegun || !MusicController::ins || !MusicController::ins->isSongRunning) return;
  if (!NoteTimeline::ins->AreAllNotesOver()) return;
  hasBegun = true;
  if (const Ref<SceneObject>& line = HitLines::ins->tTapArea) fireworks->position.y = line->position.y;
  fireworks->Show();
  Run(Celebrate());
}

Routine Finale::Celebrate() {
  constexpr int HAPPY_POSES[] = {2, 3, 0, 2};
  for (int beat = 0; MusicController::ins->isSongRunning; ++beat) {
    for (const Ref<Character>& singer : {MapData::ins->myPlayer, MapData::ins->opPlayer})
      if (singer) singer->Sing(HAPPY_POSES[beat % 4]);
    co_await Seconds(std::max(MusicController::ins->timePerBeat, 0.1f));
  }
}
