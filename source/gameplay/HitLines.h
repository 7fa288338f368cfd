#pragma once

#include <vector>

#include "engine/scene/SceneObject.h"

class Board;
class ImageAnimate;
class MapData;

// The hit lines with the buttons of their lanes: a lower one, and an upper one where notes rise. A scene without boards has
// none.
class HitLines : public Component {
 public:
  static inline Ref<HitLines> ins;  // those of the running song

  // The scene says
  Ref<SceneObject> gDefaultTapArea, gDefaultTapArea2;  // the second is the upper line, if that looks different
  bool isTapAreaFixed = false;                         // it is those, whatever the player's notes or the stage have
  bool ignoresNoteSkin = false;                        // and notes are as on the stage, whatever the player has chosen
  std::vector<int> tapAreaOrders;                      // of the two layers of its pictures; empty: its own

  Ref<SceneObject> tTapArea, tTapArea2;
  std::vector<Ref<ImageAnimate>> listTouchEffect, listNoteTargetEffect;  // the buttons of each
  float linePositionY = 0, topLinePositionY = 0;                         // world units, as the scene was made

  Routine SetUp(Ref<MapData> stage);  // with the notes that belong to them
  void InitPerfectArea();             // each board learns which line is its own
  void ChangeTapArea(const SceneObject& newTapArea);
  void Rescale(float oldSize, float newSize);  // of the camera: they keep their places on the screen

  void Hide();
  void BringBack();  // those that were hidden

  // The buttons of a lane answer; in a duel only the player's own.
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
  void OrderTapAreas();

  enum class Press { TAP, HOLD, RELEASE };
  void MoveButtons(int lane, const Board& board, Press press);
};
