#pragma once

#include <array>
#include <vector>

#include "engine/scene/SceneObject.h"

class BoxBase;

// The track that notes move along: they start at one end, are judged on the hit line, and leave at the other end. Callers
// get distances to the line, and needn't know whether notes fall or rise. Most modes have one board; a duel has two, one for
// each player.
class Board : public Component {
 public:
  // Set by the scene
  Ref<SceneObject> boxsContainer;                   // parent of all notes, which move with it
  std::vector<Ref<SceneObject>> defaulBoxPos;       // the start of each lane
  Ref<SceneObject> topTransform, bottom1Transform;  // notes enter at topTransform and leave at bottom1Transform
  bool isNoteDownToUp = false;
  float sizeOnStage = 1;  // scale of notes while they are in front of the stage; smaller notes hide less of the singers

  Ref<SceneObject> perfectArea;  // the hit line; set by HitLines
  float distanceMoving = 0;      // world units from the start of the lanes to the hit line

  // The state of one lane: its newest note that a player has to hit, and the time of the last hit.
  struct Lane {
    static constexpr float NEVER = -10;

    float lastNoteStart = NEVER, lastNoteLength = NEVER;
    Ref<BoxBase> lastBox;
    double latestHit = NEVER;  // seconds of game time, because the song time can pause or go back

    bool IsInsideLastNote(float start, float length) const;
    bool IsBusyAt(float time) const;
  };
  std::array<Lane, 4> lanes;

  float DistanceToLine(const BoxBase& box) const;  // world units from the note's head to the hit line; below 0: past it
  bool HasLeft(const BoxBase& box) const;          // true if the whole note has left the board
  float LineY() const { return perfectArea->WorldPosition().y; }
  float LaneX(int lane) const { return defaulBoxPos.at(static_cast<size_t>(lane))->WorldPosition().x; }
  int LaneAt(float x) const;         // the nearest lane; -1 if there are no lanes
  float SizeAt(float height) const;  // the scale of notes at this height

  void CompensateZoom(float ratio);  // keeps the board's ends in place on the screen when the camera size changes
  void ComputeDistanceMoving();

  // Notes don't move inside their container: the whole container moves. `way` is how far the container has moved since the
  // start of the song.
  float PlacementHeight(float way) const;  // y for a note that must reach the hit line when the container has moved by `way`
  void ScrollTo(float way) { boxsContainer->position.y = Direction() * way; }

  static void Describe(Type<Board>& type);

 private:
  float Direction() const { return isNoteDownToUp ? 1 : -1; }
};
