#pragma once

#include <optional>
#include <string>

#include "engine/draw/Camera.h"
#include "engine/motion/Tween.h"
#include "engine/scene/SceneObject.h"

class Character;
class MapData;

// How the stage of a running song is seen: whom the view turns to, how close it is, and what shakes it. To show a singer the
// stage moves and not the camera, so that the notes stay where they are.
//
// The song's controller calls Fit when the stage stands, FollowNote when a note is on its line, and once a frame
// FollowWindow, LookAround and FollowFocusObject.
class StageCamera : public Component {
 public:
  static inline Ref<StageCamera> ins;  // that of the running song

  // The scene says
  Ref<Camera> mainCamera;
  Ref<SceneObject> background;  // holds the stage; nothing: the stage never moves
  bool isStill = false;         // it turns to nobody
  bool followsFeet = false;     // it turns to where singers stand, in height as well

  // Fitting to the window. A phone sees the whole width of the stage; on anything wider more of its sides is seen.
  float sceneCameraSize = 0;  // for which the scene was made
  float baseCameraSize = 0;   // without any zoom
  float baseStageSize = 0;    // the part of it that the stage has to itself
  float baseMapScale = 0;
  void Fit(MapData& map);
  bool FollowWindow();  // true: it has another size now

  // Singers
  struct Sung {  // a note, as far as the view is concerned
    bool isOpponent = false;
    std::string noteTag;
  };
  Ref<Character> focusedCharacter;  // nobody: the middle
  float focusTimer = 0, focusSwitchInterval = 0;
  float lastFocusSwitchTime = 0;  // because of a note
  bool focusOnOpponent = true;
  bool isFocusLocked = false;  // on the middle
  void FocusCharacter(Character* character);
  void LockFocusCharacter();
  void UnlockFocusCharacter() { isFocusLocked = false; }
  void LookAround();  // by itself to the other singer, after some beats without a hit
  // To whoever sings the note, or ahead of time to whoever sings the next one, so far away from it.
  void FollowNote(const Sung& note, const std::optional<Sung>& next, float distanceToNext, bool isFirst);

  // An object, which the camera itself follows
  Ref<SceneObject> focusObject;
  void FocusObject(SceneObject& object);
  void SetTimeCameraFocusObject(float seconds) { focusObjectDuration = seconds; }  // -1: without end
  void FollowFocusObject();

  // Zooms stay until the next one
  bool introZoomDone = false;
  void SetMapZoom(float zoom, float duration);
  void SetCameraZoom(float zoom, float duration);
  void ZoomOnBeat(float stageZoom, float cameraZoom);
  void ZoomAtStart();  // the first time: close to the stage, and back within some beats

  // "seconds,strength" for each of the two
  void ShakeScreen(const std::string& stage, const std::string& camera, Shaken what);

  void OnWake() override { ins = this; }
  static void Describe(Type<StageCamera>& type);

 private:
  float FittingStageSize(float cameraSize) const;
  void TurnTo(const Sung& note);
  glm::vec3 FocusPoint(const Character& character) const;
  Tween FlyCamera(glm::vec3 to);
  Routine IntroZoomRoutine();

  bool isFocusingObject = false, isFocusObjectActive = false;
  float focusObjectDuration = -1, focusObjectTimer = 0;
};
