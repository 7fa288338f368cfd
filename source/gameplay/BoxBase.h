#pragma once

#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "songs/NoteLength.h"
#include "stage/EventHandler.h"
#include "state/HitRating.h"

class Board;
class Character;
class GameController;
class SceneObjectPool;

// A note. Its board moves it to the hit line, and GameController calls it when a finger touches, holds or releases it. The
// opponent's notes are hit automatically. Notes are reused, and each goes through these states:
//
//   moving -> touched -> (long notes: held) -> ended -> off the board
//          -> missed                                 -> off the board
class BoxBase : public Component {
 public:
  // World units
  static constexpr float SIZE_X = 0.79f;  // a finger hits a note up to this far to the left or right of its centre
  static constexpr float EXTRA_X = 0.3f;  // added to SIZE_X for held notes, and for touches that would otherwise hit no note
  static constexpr float SIZE_Y_SHOW_EFFECT = 3;  // distance between two splashes while a note is held

  // Set by the template
  std::vector<Ref<Sprite>> iconSpriteList, iconSpriteListOpponent;  // one for each lane
  std::vector<Ref<Sprite>> lineSpriteList, lineSpriteListOpponent;
  std::vector<Ref<Sprite>> lineEndSpriteList, lineEndSpriteListOpponent;
  Ref<SpriteRenderer> icon;
  Ref<SceneObject> lineObj;  // the body of a long note, including its end
  Ref<SpriteRenderer> line, lineEnd;
  Ref<SceneObject> cloneLineObj;  // replaces lineObj while the note is held, and shows the rest of the note's body
  Ref<SpriteRenderer> lineClone, lineCloneEnd;
  Ref<SceneObject> touchEffTemplate;   // the splash of a PERFECT hit; null: the default one of the stage or the scene
  Ref<SceneObject> besideEffTemplate;  // the effect of a hit that isn't PERFECT; null: none
  int priorityCheckTouch = 10;         // of several notes under a finger, the one with the lowest number is touched
  bool isMustTouchExactly = false;     // true: a finger just beside the note doesn't touch it
  bool isMustTouch = true;             // false: the note can pass without a miss, and the opponent doesn't sing it
  bool isBoxTouchFail = false;         // for tests; true: OnUpdate does nothing, so the note is neither missed nor removed

  // Set by NoteTimeline when it creates the note
  int boxID = 0;  // number of the note, counted from 1 in each play of the song
  int num = 0;
  float speed = 0;
  float noteStartTime = 0;   // song time, in seconds
  float length = 0;          // seconds, as in the chart
  float midiLengthNote = 0;  // seconds
  int midi = 0;
  int noteId = -1;
  int animIndex = 0;    // which of the singer's poses goes with the note
  std::string noteTag;  // characters with this tag sing the note; if there are none, the side's main singer sings it
  int lane = 0;
  bool isOpponent = false;
  bool isShowNote = true;
  Ref<Board> board;
  float sizeY = 0;                    // length along the lane, in world units
  Ref<BoxBase> relationshipBox;       // this note's partner, if one touch hits a pair of notes; null: none
  Ref<BoxBase> nextBox, previousBox;  // the next and previous note in the chart; both may have been reused for later notes

  // What has happened to the note so far
  bool isTriggerPerfect = false;  // the note has reached the hit line
  bool isTriggerMissed = false;
  bool isTouched = false;
  bool canTouchLong = false;  // true while a long note is held
  bool isTouchEnded = false;
  HitRating hitRating = HitRating::BAD;
  float heldLength = 0;

  void setInfo(SceneObjectPool& home);
  void initBox(float size);
  void SetScaleBoxForLongNote(float size);

  void touchedBox();      // called when the note is hit; only the first call counts
  void longTouchedBox();  // called once a frame while a long note is held
  void touchEnd();
  // Called after a revival for the notes that are still on the board: ends a hold, and removes the dark tint of a missed
  // note.
  void ResetAfterRewind();

  static bool IsLongNote(float size) { return NoteLength::IsLong(size); }
  bool IsLongNote() const { return IsLongNote(sizeY); }
  float UsualSize() const;  // the scale of the note's picture, before Board::SizeAt is applied
  bool IsTouchEnd() const { return isTouched && isTouchEnded; }
  bool IsPlayedByPerson() const;             // true for the player's notes, and for all notes of a duel
  int TotalTouchedNotes() const;             // points: 1 for a short note; for a long one, they grow with the held length
  static int calculateLength(float length);  // units of health that a note of this length gives or costs
  int calculateScore() const;

  void OnUpdate() override;
  static void Describe(Type<BoxBase>& type);

 private:
  bool EarnsPoints() const;
  void applyNoteSkin();
  void Tint(Color color);
  void UpdateScale();
  std::vector<Ref<Character>> Singers() const;
  bool IsTakenByStage(NoteEventType event) const;
  void rateTouch();
  void Splash(float height, const Ref<SceneObject>& effect);
  void WobbleIfBad();
  bool IsChordSung() const;
  void SingOnce();
  void BeginHold();
  float RestOfLength() const;  // how much of a long note hasn't reached the hit line yet, in world units
  bool isLongNoteFinished() const;
  void ShowRestOfBody();
  void missedBox();
  void endMoving();

  Ref<GameController> gameController;
  SceneObjectPool* pool = nullptr;
  bool hasBody = false;  // the note was created as a long one; still true after TrimLastNote has shortened it
  float lastHoldEffectDistance = 0;
};
