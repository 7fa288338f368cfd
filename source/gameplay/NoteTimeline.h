#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "tuning/GameConstants.h"

class Board;
class BoxBase;
struct ChartEntry;

// Manages the notes of the running song: creates them, moves them in time with the music, and finds those under a finger.
// GameController does the scoring.
//
//   NoteTimeline.cpp       moves notes and finds them
//   NoteTimelineChart.cpp  creates notes
class NoteTimeline : public Component {
 public:
  static inline Ref<NoteTimeline> ins;  // the notes of the running song

  // Set by the scene
  std::vector<Ref<Board>> boards;  // a duel has two, the lower player's first; other modes have one or none
  Ref<SceneObject> boxSquareTemplate, boxSquareLongTemplate;
  bool isTwoBoppelMode = false;       // a duel: two players, each with a board
  bool opNoteSameWithPlayer = false;  // the opponent's notes look like the player's
  bool isForOneFinger = false;        // one finger plays all lanes, so notes that overlap the previous one are skipped

  // Distances are in world units, speeds in world units a second.
  float baseBoxSpeed = 0;    // the mode's normal speed of notes
  float boxSpeed = 0;        // the current speed of notes
  float distanceMoving = 0;  // from the start of the lanes to the hit line; in a duel, the longer distance of the two boards
  float timeMoving = 1;      // seconds that notes take to reach the hit line
  int generatedNoteCount = 0;
  bool testGroupNoteStatus = false;  // for developers: turns single notes into chords
  bool showsOpponentInTutorial = GameConstants::SHOW_OPPONENT_NOTES_IN_TUTORIAL == 1;

  SceneObjectPool boxSquarePool, boxSquareLongPool;
  std::map<const SceneObject*, SceneObjectPool> specialBoxPoolHash;  // by template

  std::vector<BoxBase*> ActiveBoxes() const;  // notes on the boards: short ones, special ones, then long ones

  void SpawnDueNotes();  // called once a frame
  void MoveBoxes();
  void Place(BoxBase& box) const;  // sets a note's position from its time
  void RealignBoxesToTime();
  void ChangeSpeed(float speed);
  void ChangeScrollSpeed(float factor, float seconds);  // multiplies the speed by `factor`, gradually within this time
  void ComputeDistanceMoving();                         // must be called after a hit line has moved
  float GetSpeedRate() const { return boxSpeed / baseBoxSpeed; }
  float GetCappedSpeedRate() const;

  bool AreAllNotesOver() const;  // becomes true shortly after the end of the last note

  void RemoveAllNotes();
  void Reset();  // prepares for a new start of the song: destroys all notes, and numbers new ones from 1
  void ToggleTestGroupNoteStatus() { testGroupNoteStatus = !testGroupNoteStatus; }

  static float GetNoteDelay();                  // seconds by which notes reach the hit line later than the chart says
  static float TimeOnLine(const BoxBase& box);  // the song time at which the note's head is on the hit line
  float SpawnTime() const;                      // returns the chart time of the notes that appear now

  // Functions for touches. All points are in world coordinates.
  Board& BoardAt(glm::vec2 point) const;    // the board at this point; a duel has one in each half of the screen
  bool IsPressLine(glm::vec2 point) const;  // true: a touch at this point is meant for notes
  std::vector<BoxBase*> getBoxTouched(glm::vec2 point, bool holding) const;
  bool IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const;
  bool IsBoxPassTouchArea(const BoxBase& box) const;  // true if it is too late to touch this note
  bool IsOnHitNote(glm::vec2 point) const;            // true: a tap at this point belongs to a note that was already hit
  bool HasBoxMissPress(const Board& board) const;     // true while the board still shows a missed note

  void OnWake() override { ins = this; }
  static void Describe(Type<NoteTimeline>& type);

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
  static constexpr float NEVER = -10;  // seconds; earlier than any note

  bool IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const;

  void GenerateFromChart();
  void GenerateFromCustomSong();
  void GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created);
  bool MayBeCreated(NewNote& note, bool& mustHitSection) const;
  void ChooseSide(NewNote& note, bool mustHitSection);
  bool IsOutOfReach(const NewNote& note) const;
  void TrimLastNote(const NewNote& note) const;
  static void PairNotes(const std::vector<BoxBase*>& created);
  const SceneObject* OwnTemplate(const NewNote& note) const;
  BoxBase& CreateBox(NewNote note);
  BoxBase& GetBoxObject(const NewNote& note);

  Ref<BoxBase> lastCreatedBox;
  float lastPlayerNoteEnd = NEVER;
  float customScanTime = 0;  // song time up to which a custom song's notes have been created
};
