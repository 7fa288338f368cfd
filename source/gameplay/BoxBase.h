#pragma once

#include <string>
#include <vector>

#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/SceneObject.h"
#include "gameplay/HitRating.h"
#include "songs/EventHandler.h"

class Character;
class GameController;
class SceneObjectPool;

// One note on its way. It lies still in the notes' container, which carries it to the hit line; there a finger touches,
// holds and releases it through the controller. The opponent's notes hit themselves. Notes are used again and again:
//
//   falling -> touched -> (long ones: held) -> ended -> out of the picture
//           -> missed  -> out of the picture
class BoxBase : public Component {
 public:
  static constexpr float SIZE_X = 0.79f;          // half of what a finger may touch; the wider band is tried afterwards
  static constexpr float EXTRA_X = 0.3f;          // how much wider
  static constexpr float SIZE_Y_SHOW_EFFECT = 3;  // a held note splashes each time it has passed so far
  static constexpr float LEAST_LONG_NOTE_SIZE = 2.8f;

  // The template says
  std::vector<Ref<Sprite>> iconSpriteList, iconSpriteListOpponent;  // one for each lane
  std::vector<Ref<Sprite>> lineSpriteList, lineSpriteListOpponent;
  std::vector<Ref<Sprite>> lineEndSpriteList, lineEndSpriteListOpponent;
  Ref<SpriteRenderer> icon;
  Ref<SceneObject> lineObj;  // the body of a long note, with its end
  Ref<SpriteRenderer> line, lineEnd;
  Ref<SceneObject> cloneLineObj;  // what is left of it while it is held
  Ref<SpriteRenderer> lineClone, lineCloneEnd;
  Ref<SceneObject> touchEffTemplate;  // its own splash
  bool isMustTouchExactly = false;    // not in the wider band
  bool isBoxTouchFail = false;        // does nothing
  int priorityCheckTouch = 10;        // of several notes under a finger the lowest number is touched

  // The chart says. The timeline writes these, and then calls initBox.
  int boxID = 0;  // 1 for the first of a play
  int num = 0;
  float speed = 0;
  float midiLengthNote = 0;  // seconds
  float noteStartTime = 0;   // seconds of the song
  int noteId = -1;
  int animIndex = 0;  // the pose it is sung with
  int midi = 0;
  std::string noteTag;  // who sings it
  int lane = 0;
  bool isOpponent = false;
  bool isShowNote = true;
  bool isNoteDownToUp = false;
  bool isLastBox = false;

  float sizeY = 0;          // along its way, in world units
  bool isMustTouch = true;  // takes part in hits and misses
  bool ignoreTouch = false;
  Ref<BoxBase> relationshipBox;       // the other note of a pair, which one finger takes with it
  Ref<BoxBase> nextBox, previousBox;  // in the order of the chart

  // What has happened to it
  bool isTouched = false;
  bool canTouchLong = false;  // and may be held
  bool isTouchEnded = false;
  bool isTriggerPerfect = false;  // was on the hit line
  bool isTriggerMissed = false;
  bool isExitedBottom = false;
  HitRating hitRating = HitRating::BAD;
  float heldLength = 0;

  void setInfo(GameController& controller, SceneObjectPool& home);
  void initBox(glm::vec3 position);  // in the notes' container
  void setScaleBox(float size);
  void SetScaleBoxForLongNote(float size);

  void touchedBox();                    // the first touch
  void longTouchedBox(float distance);  // held, so far beyond the line
  void touchEnd();

  static bool IsLongNote(float size) { return size >= LEAST_LONG_NOTE_SIZE; }
  bool IsLongNote() const { return IsLongNote(sizeY); }
  bool IsMustTouch() const { return isMustTouch && !ignoreTouch; }
  bool IsTouchEnd() const { return isTouched && isTouchEnded; }
  int TotalTouchedNotes() const;
  int calculateScore() const;
  static int calculateLength(float length);  // in units of health
  float getTopAnchor() const { return Object().WorldPosition().y + sizeY; }

  void OnUpdate() override;
  static void Describe(Type<BoxBase>& type);

 private:
  void missedBox();
  void endMoving();
  bool isLongNoteFinished() const;
  void rateTouch();
  void applyNoteSkin();
  std::vector<Ref<Character>> Singers() const;
  bool IsTakenByStage(NoteEventType event) const;
  bool IsJudged() const;  // a person is to touch it

  Ref<GameController> gameController;
  SceneObjectPool* pool = nullptr;
  float lastHoldEffectDistance = 0;
};
