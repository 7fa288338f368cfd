#pragma once

#include <map>
#include <string>
#include <vector>

#include "core/SceneObjectPool.h"
#include "tuning/GameConstants.h"

class Board;
class BoxBase;
struct ChartEntry;

// The notes of the running song: what the chart, or a song of the player's own, wants to be sung sets out on its board, and
// stands where the song time puts it. It knows which notes a finger is on, and not what that is worth.
//
//   NoteTimeline.cpp       they move, and are found
//   NoteTimelineChart.cpp  they are made
class NoteTimeline : public Component {
 public:
  static inline Ref<NoteTimeline> ins;  // that of the running song

  // The scene says
  std::vector<Ref<Board>> boards;  // one, or none; in a duel two, the lower player's first
  Ref<SceneObject> boxSquareTemplate, boxSquareLongTemplate;
  bool isTwoBoppelMode = false;       // a duel: people sing both sides, each on a board of their own
  bool opNoteSameWithPlayer = false;  // the opponent's notes look like the player's
  bool isForOneFinger = false;        // of notes at one time only the first is sung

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
  void Place(BoxBase& box) const;  // where its time wants it
  void ChangeSpeed(float speed);
  void ChangeScrollSpeed(float factor, float seconds);  // so many times as fast, after so long
  void ComputeDistanceMoving();                         // after a line has moved
  float GetSpeedRate() const { return boxSpeed / baseBoxSpeed; }
  float GetCappedSpeedRate() const;

  bool IsSungOut() const;  // no note will come any more, nor a late finger

  void TakeBack();  // all that are on their way
  void Reset();     // for a new play
  void ToggleTestGroupNoteStatus() { testGroupNoteStatus = !testGroupNoteStatus; }

  static float GetNoteDelay();                  // so much later than the chart says a note is on the line
  static float TimeOnLine(const BoxBase& box);  // the song time at which its head is there
  float PlayElapsedTime() const;                // the notes of this song time set out now

  // Under a finger. Points are world points
  Board& BoardAt(glm::vec2 point) const;    // a duel has one in each half of the screen
  bool IsPressLine(glm::vec2 point) const;  // a finger here is for the notes
  std::vector<BoxBase*> getBoxTouched(glm::vec2 point, bool holding) const;
  bool IsTouchOnBox(glm::vec2 point, const BoxBase& box, bool holding) const;
  bool IsBoxPassTouchArea(const BoxBase& box) const;  // no finger reaches it any more
  bool IsOnHitNote(glm::vec2 point) const;            // whoever taps here has sung that note already
  bool HasBoxMissPress(const Board& board) const;     // whoever taps now is only late for a note that has just passed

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
  static constexpr float NEVER = -10;  // seconds; before any song begins

  void RealignBoxesToTime();
  bool IsTouchOnBoxWide(glm::vec2 point, const BoxBase& box) const;

  void GenerateFromChart();
  void GenerateFromCustomSong();
  void GenerateEntry(ChartEntry& entry, std::vector<BoxBase*>& created);
  bool MayBeMade(NewNote& note, bool& mustHitSection) const;
  void ChooseSide(NewNote& note, bool mustHitSection);
  bool IsOutOfReach(const NewNote& note) const;
  void TrimLastNote(const NewNote& note) const;
  static void PairNotes(const std::vector<BoxBase*>& created);
  const SceneObject* OwnTemplate(const NewNote& note) const;
  BoxBase& CreateBox(NewNote note);
  BoxBase& GetBoxObject(const NewNote& note);

  Ref<BoxBase> lastCreatedBox;
  float lastPlayerNoteEnd = NEVER;
  float customScanTime = 0;  // what was heard before it in a song of the player's own has its notes
};
