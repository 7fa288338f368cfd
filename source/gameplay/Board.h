#pragma once

#include <array>
#include <vector>

#include "engine/scene/SceneObject.h"

class BoxBase;

// The way of the notes: they set out in its lanes, are judged on its line and leave at its end. Whoever has to do with notes
// asks how far they still have to go, and never whether they fall or rise. A song has one board, and a duel one for each
// player.
class Board : public Component {
 public:
  // The scene says
  Ref<SceneObject> boxsContainer;                   // holds the notes, and carries them along
  std::vector<Ref<SceneObject>> defaulBoxPos;       // where the notes of each lane set out
  Ref<SceneObject> topTransform, bottom1Transform;  // notes enter and leave here
  bool isNoteDownToUp = false;
  float sizeOnStage = 1;  // of notes that still are before the stage and its faces

  Ref<SceneObject> perfectArea;  // the hit line, from the set-up on
  float distanceMoving = 0;      // from where notes set out to the line, while that is at rest

  // What a lane remembers of the notes that a person sings there: seconds of the song
  struct Lane {
    static constexpr float NEVER = -10;

    float lastNoteStart = NEVER, lastNoteLength = NEVER;
    Ref<BoxBase> lastBox;
    double latestHit = NEVER;  // by the game's clock: the song may stand still, or go back

    bool IsInsideLastNote(float start, float length) const;
    bool KeepsFingerAt(float time) const;
  };
  std::array<Lane, 4> lanes;

  float Ahead(const BoxBase& box) const;   // world units from its head to the line; below 0 it is past
  bool HasLeft(const BoxBase& box) const;  // all of it
  float LineY() const { return perfectArea->WorldPosition().y; }
  float LaneX(int lane) const { return defaulBoxPos.at(static_cast<size_t>(lane))->WorldPosition().x; }
  int LaneAt(float x) const;         // the nearest; -1: there are none
  float SizeAt(float height) const;  // of a note there, beside its own

  void Rescale(float ratio);  // to keep its place on the screen
  void ComputeDistanceMoving();

  // Notes lie still in their container, each as far before the line as they go until their time ...
  float PlacementHeight(float way) const;
  // ... and the container goes as far as they have gone since the song began.
  void MoveTo(float way) { boxsContainer->position.y = Direction() * way; }

  static void Describe(Type<Board>& type);

 private:
  float Direction() const { return isNoteDownToUp ? 1 : -1; }
};
