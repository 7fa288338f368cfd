#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

class Board;
class ImageAnimate;
class MapData;

// The hit lines, with a button for each lane: a lower line and, in modes with rising notes, an upper one. Scenes without
// boards have none.
class HitLines : public Component {
 public:
  static inline Ref<HitLines> ins;  // the hit lines of the running song

  // Set by the scene
  Ref<SceneObject> gDefaultTapArea, gDefaultTapArea2;  // lower and upper line; without the second, both look the same
  bool isTapAreaFixed = false;       // true: always uses the default lines, not those of the stage or the note design
  bool ignoresNoteSkin = false;      // true: always uses the stage's notes, not the note design that the player has chosen
  std::vector<int> tapAreaOrders;    // drawing orders of a line's two layers; empty: unchanged
  Ref<SceneObject> keys, upperKeys;  // keyboard labels of the lower and the upper hit line, shown on computers; null: none

  Ref<SceneObject> tTapArea, tTapArea2;                                  // the lower hit line, and the upper one or null
  std::vector<Ref<ImageAnimate>> listTouchEffect, listNoteTargetEffect;  // buttons of the lower and of the upper hit line
  float linePositionY = 0, topLinePositionY = 0;  // y in world units, before CompensateZoom adapts it to the camera size

  Routine SetUp(Ref<MapData> stage);  // sets up the lines, and chooses the templates of the notes
  void InitPerfectArea();             // gives each board its hit line
  void ChangeTapArea(const SceneObject& newTapArea);
  void CompensateZoom(float oldSize, float newSize);  // keeps the lines in place on the screen when the camera size changes

  void Hide();
  void BringBack();  // slides hidden lines back in

  // Animates a lane's buttons on the hit lines when the lane is tapped. StartLoopTouchAnim and StopLoopTouchAnime do so for
  // a held note. In a duel, only the button on the hit line of `board` moves.
  void PlayTouchAnim(int lane, const Board& board);
  void StartLoopTouchAnim(int lane, const Board& board);
  void StopLoopTouchAnime(int lane, const Board& board);

  void OnWake() override { ins = this; }
  static void Describe(Type<HitLines>& type);

 private:
  void UseNotes(Ref<SceneObject> lower, Ref<SceneObject> upper, Ref<SceneObject> shortNote, Ref<SceneObject> longNote);
  SceneObject& TakeTapArea(SceneObject& original);
  static void SetTapArea(Ref<SceneObject>& area, std::vector<Ref<ImageAnimate>>& buttons, SceneObject& newArea,
                         glm::vec3 worldPosition);
  void PrepareNewLines();
  void OrderTapAreas();

  enum class Press { TAP, HOLD, RELEASE };
  void MoveButtons(int lane, const Board& board, Press press);
};
