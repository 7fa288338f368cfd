#include "gameplay/Board.h"

#include <algorithm>
#include <cmath>

#include "gameplay/BoxBase.h"
#include "tuning/GameConstants.h"

REGISTER_TYPE(Board);

float Board::DistanceToLine(const BoxBase& box) const { return Direction() * (LineY() - box.Object().WorldPosition().y); }

bool Board::HasLeft(const BoxBase& box) const {
  return Direction() * (box.Object().WorldPosition().y - bottom1Transform->WorldPosition().y) >= box.sizeY;
}

int Board::LaneAt(float x) const {
  const auto distance = [x](const Ref<SceneObject>& lane) { return std::abs(lane->WorldPosition().x - x); };
  const auto nearest = std::ranges::min_element(defaulBoxPos, {}, distance);
  return nearest == defaulBoxPos.end() ? -1 : static_cast<int>(nearest - defaulBoxPos.begin());
}

// Returns the scale of a note at this height (a y in the world). Up to height 0, where the stage begins, the scale is 1.
// Above, it changes gradually until it reaches `sizeOnStage` at height GROWTH.
float Board::SizeAt(float height) const {
  constexpr float GROWTH = 0.7f;
  return std::lerp(1.0f, sizeOnStage, std::clamp(height / GROWTH, 0.0f, 1.0f));
}

void Board::ComputeDistanceMoving() { distanceMoving = std::abs(defaulBoxPos.at(0)->WorldPosition().y - LineY()); }

float Board::PlacementHeight(float way) const {
  return defaulBoxPos.at(0)->WorldPosition().y + Direction() * (distanceMoving - way);
}

void Board::CompensateZoom(float ratio) {
  topTransform->position *= ratio;
  bottom1Transform->position *= ratio;
}

// Returns true if one finger can't play both a new note and the previous note in this lane: they start together, or the new
// note ends before the previous one.
bool Board::Lane::IsInsideLastNote(float start, float length) const {
  return start - lastNoteStart <= GameConstants::MIN_TIME_BETWEEN_LANE_NOTES ||
         start + length < lastNoteStart + lastNoteLength;
}

bool Board::Lane::IsBusyAt(float time) const {
  return time - lastNoteStart <= std::max(GameConstants::MIN_TIME_BETWEEN_LANE_NOTES, lastNoteLength);
}

void Board::Describe(Type<Board>& type) {
  type.Field("boxsContainer", &Board::boxsContainer)
      .Field("defaulBoxPos", &Board::defaulBoxPos)
      .Field("topTransform", &Board::topTransform)
      .Field("bottom1Transform", &Board::bottom1Transform)
      .Field("isNoteDownToUp", &Board::isNoteDownToUp)
      .Field("sizeOnStage", &Board::sizeOnStage);
}
