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

// One note on its way. It lies still in the notes' container, which carries it to the hit line; there a finger touches,
// holds and releases it through the controller. The opponent's notes sing themselves. Notes are used again and again:
//
//   on its way -> touched -> (a long one: held) -> ended -> out of the picture
//              -> missed                                 -> out of the picture
class BoxBase : public Component {
 public:
  // World units
  static constexpr float SIZE_X = 0.79f;          // half as wide as a finger may touch it ...
  static constexpr float EXTRA_X = 0.3f;          // ... and so much wider to hold it, or if there is nothing better to touch
  static constexpr float SIZE_Y_SHOW_EFFECT = 3;  // while it is held it splashes again after so far

  // The template says
  std::vector<Ref<Sprite>> iconSpriteList, iconSpriteListOpponent;  // one for each lane
  std::vector<Ref<Sprite>> lineSpriteList, lineSpriteListOpponent;
  std::vector<Ref<Sprite>> lineEndSpriteList, lineEndSpriteListOpponent;
  Ref<SpriteRenderer> icon;
  Ref<SceneObject> lineObj;  // the body of a long note, with its end
  Ref<SpriteRenderer> line, lineEnd;
  Ref<SceneObject> cloneLineObj;  // what is left of it while it is held
  Ref<SpriteRenderer> lineClone, lineCloneEnd;
  Ref<SceneObject> touchEffTemplate;   // its own splash
  Ref<SceneObject> besideEffTemplate;  // what a hit beside the line leaves; nothing: it leaves nothing
  int priorityCheckTouch = 10;         // of several notes under a finger the lowest number is touched
  bool isMustTouchExactly = false;     // not in the wider band
  bool isMustTouch = true;             // takes part in hits and misses
  bool isBoxTouchFail = false;         // does nothing

  // The chart says: the timeline writes these, and then calls initBox
  int boxID = 0;  // 1 for the first of a play
  int num = 0;
  float speed = 0;
  float noteStartTime = 0;   // seconds of the song
  float midiLengthNote = 0;  // seconds
  int midi = 0;
  int noteId = -1;
  int animIndex = 0;    // the pose it is sung with
  std::string noteTag;  // who sings it
  int lane = 0;
  bool isOpponent = false;
  bool isShowNote = true;
  Ref<Board> board;
  float sizeY = 0;                    // along its way
  Ref<BoxBase> relationshipBox;       // the other note of a pair, which one finger takes with it
  Ref<BoxBase> nextBox, previousBox;  // in the order of the chart, if they have not become other notes meanwhile

  // What has happened to it
  bool isTriggerPerfect = false;  // it was on the hit line
  bool isTriggerMissed = false;
  bool isTouched = false;
  bool canTouchLong = false;  // it is held, or may be
  bool isTouchEnded = false;
  HitRating hitRating = HitRating::BAD;
  float heldLength = 0;

  void setInfo(SceneObjectPool& home);
  void initBox(float size);
  void SetScaleBoxForLongNote(float size);

  void touchedBox();      // only the first touch counts
  void longTouchedBox();  // once a frame while it may be held
  void touchEnd();
  void ComeBack();  // the song has gone back: a missed one may be sung now, and looks so; one that is held is let go

  static bool IsLongNote(float size) { return NoteLength::IsLong(size); }
  bool IsLongNote() const { return IsLongNote(sizeY); }
  float UsualSize() const;  // of its picture; its board may make that smaller
  bool IsTouchEnd() const { return isTouched && isTouchEnded; }
  bool IsSungByPerson() const;               // in a duel both sides are
  int TotalTouchedNotes() const;             // in units of score
  static int calculateLength(float length);  // in units of health
  int calculateScore() const;

  void OnUpdate() override;
  static void Describe(Type<BoxBase>& type);

 private:
  bool EarnsPoints() const;
  void applyNoteSkin();
  void Tint(Color color);
  void Grow();
  std::vector<Ref<Character>> Singers() const;
  bool IsTakenByStage(NoteEventType event) const;
  void rateTouch();
  void Splash(float height, const Ref<SceneObject>& effect);
  void WobbleWhenBad();
  void SingOnce();
  void BeginHold();
  bool isLongNoteFinished() const;
  void missedBox();
  void endMoving();

  Ref<GameController> gameController;
  SceneObjectPool* pool = nullptr;
  bool hasBody = false;  // it came as a long note, and still is one when it has been cut short
  float lastHoldEffectDistance = 0;
};
