#pragma once

#include <optional>
#include <string>

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

class Character;
class MapData;

// Controls the view of the stage during a song: turns to the singers, zooms and shakes. To show a singer, it moves the stage
// instead of the camera, so that the notes stay in place.
//
// GameController calls Fit when the stage is ready, FollowNote when a note reaches the hit line, and FollowWindow in each
// frame. While the song runs, it also calls TurnWhenIdle and FollowFocusObject in each frame.
class StageCamera : public Component {
 public:
  static inline Ref<StageCamera> ins;  // the instance for the running song

  // Fields that are set in the scene
  Ref<Camera> mainCamera;
  Ref<SceneObject> background;  // parent of the stage; moved to show a singer
  bool isStill = false;         // true: the view doesn't turn to the singers
  bool followsFeet = false;     // whether the view also moves up or down to the singers' feet

  // Camera sizes (see Camera::size) that adapt the view to the window
  float sceneCameraSize = 0;  // the size for which the scene was made
  float baseCameraSize = 0;   // the size that fits the window, without zoom
  float baseStageSize = 0;    // the size for which `background` is scaled
  float baseMapScale = 0;     // scale of the stage without zoom
  void Fit(MapData& map);
  bool FollowWindow();  // updates the sizes when the window has changed; returns true if it has

  // Singers
  struct SungNote {  // what the view needs to know about a note
    bool isOpponent = false;
    std::string noteTag;
  };
  Ref<Character> focusedCharacter;  // the singer in view; null: the middle of the stage
  float focusTimer = 0;             // seconds since the view last turned or a note was last hit
  float focusSwitchInterval = 0;    // after this many seconds, TurnWhenIdle turns the view
  float lastFocusSwitchTime = 0;    // when the view last turned to the singer of a note, in seconds of scene time
  bool focusOnOpponent = true;
  bool isFocusLocked = false;  // whether the view stays on the middle of the stage
  void FocusCharacter(Character* character);
  void LockFocusCharacter();
  void UnlockFocusCharacter() { isFocusLocked = false; }
  void TurnWhenIdle();  // turns to the other singer if no note has been hit for some beats
  // Called when a note reaches the hit line. Turns to the singer of this note, unless the view has only just turned. If the
  // next note belongs to the other singer and is still far away (`distanceToNext`, in world units), turns to that singer
  // instead. The song's first note (`isFirst`) always turns the view to the singer of the next note.
  void FollowNote(const SungNote& note, const std::optional<SungNote>& next, float distanceToNext, bool isFirst);

  Ref<SceneObject> focusObject;  // the camera itself moves to this object and follows it; null: none
  void FocusObject(SceneObject& object);
  void SetTimeCameraFocusObject(float seconds) { focusObjectDuration = seconds; }  // -1: as long as focusObject exists
  void FollowFocusObject();

  // Whether ZoomAtStart has already zoomed. Can be set to true to skip that zoom.
  bool introZoomDone = false;
  // These functions zoom to a new size, which then stays. A zoom of 0.1 means 10% larger than normal, and 0 means normal
  // size. `duration` is in seconds.
  void SetMapZoom(float zoom, float duration);         // zooms the stage
  void SetCameraZoom(float zoom, float duration);      // zooms everything on the screen, notes included
  void ZoomOnBeat(float stageZoom, float cameraZoom);  // zooms the stage and the whole screen within a beat
  void ZoomAtStart();  // ends a close-up of the stage within 2.5 beats; later calls do nothing

  // Shakes the stage and the camera. Each text is "seconds,strength".
  void ShakeScreen(const std::string& stage, const std::string& camera, ShakenProperty what);

  void OnWake() override { ins = this; }
  static void Describe(Type<StageCamera>& type);

 private:
  float FittingStageSize(float cameraSize) const;
  void TurnTo(const SungNote& note);
  glm::vec3 FocusPoint(const Character& character) const;
  Tween FlyCamera(glm::vec3 to);
  Routine IntroZoomRoutine();

  bool isFocusingObject = false, isFocusObjectActive = false;
  float focusObjectDuration = -1, focusObjectTimer = 0;
};
