#include "modes/shooting/ShottingGameController.h"

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "gameplay/Board.h"
#include "gameplay/BoxBase.h"
#include "gameplay/HitLines.h"
#include "gameplay/LuckyItemManager.h"
#include "gameplay/NoteTimeline.h"
#include "select/PlayerProperty.h"
#include "stage/Character.h"
#include "stage/EventHandler.h"
#include "stage/MapData.h"
#include "state/PlayResult.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"

REGISTER_TYPE(ShottingGameController);

// Adds the chosen water gun to the hit line, so that the two appear, move and hide together.
void ShottingGameController::PrepareMode() {
  HandOutUmbrella();
  if (Zarbo::EventHandler::ins) Zarbo::EventHandler::ins->ReplaceTaggedNotes();
  const GunsConfig* guns = engine->resources.Load<GunsConfig>("GunsConfig");
  const GunController* chosen = guns ? guns->GetGunByID(PlayerStats::GetCurrentGunId()) : nullptr;
  if (!chosen) return Log::Error("GunsConfig contains no water gun, so no note can be hit");
  gun = Instantiate(*chosen, lines->tTapArea.get(), lines->tTapArea->WorldPosition());
  const float height = Camera::Main()->size;
  const float reach = height * std::min(0.5f, engine->screen.Aspect());  // keeps the crosshair inside a narrow screen
  gun->SetGunPosXConfig(-reach, reach);
}

void ShottingGameController::HandOutUmbrella() const {
  auto* hand = mapData->opPlayer ? mapData->opPlayer->Object().GetBelow<PlayerProperty>() : nullptr;
  if (hand && umbrella) hand->Hold(*umbrella);
}

void ShottingGameController::HandleTouch() {
  if (!gun) return;
  const bool isFlowing = gun->FollowFinger();
  bool isHolding = false;
  for (BoxBase* box : timeline->ActiveBoxes()) {
    if (box->isOpponent || !box->isShowNote) continue;
    if (isFlowing && (IsSightOnBox(*box) || IsSightNearBox(*box)))
      isHolding |= HitWithWater(*box);
    else
      box->touchEnd();
  }
  if (!isHolding) gun->StopShotEffLoop();
  if (isFlowing && LuckyItemManager::ins)
    LuckyItemManager::ins->HandleTouch(gun->gunSightTrans->WorldPosition().x, timeline->boards.front()->LineY(), 0, false);
}

// Hits a note, or keeps holding a long one. Returns true while a long note is held.
bool ShottingGameController::HitWithWater(BoxBase& box) {
  if (box.isTouched) {
    box.longTouchedBox();
    return box.canTouchLong;
  }
  GetPlayResult().OnPressedLane(box.lane);
  box.touchedBox();
  box.canTouchLong ? gun->PlayShotEffLoop() : gun->PlayShotEff();
  return box.canTouchLong;
}

// --- under the crosshair ---------------------------------------------------------------------------------------------

bool ShottingGameController::IsSightOnBox(const BoxBase& box) const {
  return IsSightWithin(box, BoxBase::SIZE_X, GameConstants::BASE_BOX_SIZE / 2);
}

// Returns whether the crosshair misses the note so narrowly that it still counts as a hit. The faster the notes are, the
// further away the crosshair may be.
bool ShottingGameController::IsSightNearBox(const BoxBase& box) const {
  const float margin = std::min(BoxBase::EXTRA_X * timeline->boxSpeed / GameConstants::BASE_BOX_SPEED, 1.0f);
  return IsSightWithin(box, BoxBase::SIZE_X + margin, margin);
}

// Returns whether the crosshair is at most x to the side of a note, and at most y before or behind it along the lane. A long
// note counts with its whole length.
bool ShottingGameController::IsSightWithin(const BoxBase& box, float x, float y) const {
  const float ahead = box.board->DistanceToLine(box);
  const float aside = gun->gunSightTrans->WorldPosition().x - box.Object().WorldPosition().x;
  return std::abs(aside) <= x && ahead <= y && -ahead <= std::max(y, box.sizeY);
}
