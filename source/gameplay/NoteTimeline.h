#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "tuning/GameConstants.h"

class Board;
class BoxBase;
class GameController;
struct ChartEntry;

// The notes of the running song: what the chart, or a song of the player's own, wants to be sung sets out on its board, and
// stands where the song time puts it. A scene without boards has no notes.
//
//   NoteTimeline.cpp       they move
//   NoteTimelineChart.cpp  they are made
class NoteTimeline {
 public:
  explicit NoteTimeline(GameController& controller) : game(controller) {}

  // World units and seconds
  float baseBoxSpeed = 0;  // in this way to play
  float boxSpeed = 0;
  float distanceMoving = 0;  // from where notes set out to the hit line; with two boards the longer way
  float timeMoving = 1;      // that long they need for it
  int generatedNoteCount = 0;
  bool testGroupNoteStatus = false;  // for developers: chords everywhere
  bool showsOpponentInTutorial = GameConstants::SHOW_OPPONENT_NOTES_IN_TUTORIAL == 1;

  SceneObjectPool boxSquarePool, boxSquareLongPool;
  std::map<const SceneObject*, SceneObjectPool> specialBoxPoolHash;  // by template

  std::vector<BoxBase*> BoxesOnTheirWay() const;  // short ones, those of the stage's own kinds, long ones

  void Generate();  // once a frame: what falls due sets out
  void MoveBoxes();
  void ChangeSpeed(float speed);
  void ComputeDistanceMoving();  // after a line has moved
  float GetSpeedRate() const { return boxSpeed / baseBoxSpeed; }
  float GetCappedSpeedRate() const;

  void TakeBack();  // all that are on their way
  void Reset();     // for a new play

  static float TimeOnLine(const BoxBase& box);  // the song time at which its head is there
  float PlayElapsedTime() const;                // the notes of this song time set out now

 private:
  struct NewNote {
    float startTime = 0, length = 0;  // seconds
    float sizeY = 0;
    int num = 0, noteId = 0, midi = 0;
    float speed = 0;
    std::string tag;
    bool isPlayers = false, isShown = true;
    Board* board = nullptr;

    int Lane() const { return noteId & 3; }
  };
  static constexpr float NEVER = -10;  // seconds of any song

  void RealignBoxesToTime();
  void Place(BoxBase& box) const;

  void GenerateFromChart();
  void GenerateFromCustomSong();
  void GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created);
  bool MayBeMade(NewNote& note, bool& mustHitSection) const;
  void ChooseSide(NewNote& note, bool mustHitSection);
  void TrimLastNote(const NewNote& note) const;
  static void PairNotes(const std::vector<BoxBase*>& created);
  const SceneObject* OwnTemplate(const NewNote& note) const;
  BoxBase& CreateBox(const NewNote& note);
  BoxBase& GetBoxObject(const NewNote& note);

  GameController& game;
  Ref<BoxBase> lastCreatedBox;
  float lastPlayerNoteEnd = NEVER;
  float customScanTime = 0;  // what was heard before it in a song of the player's own has its notes
};
