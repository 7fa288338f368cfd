#pragma once

#include <string>

#include "engine/motion/AnimationMachine.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "songs/NoteMappingData.h"
#include "state/ActionEvent.h"

// The name of an object of the stage, "Singers/Mirror", for animations that are shown elsewhere. What begins with "." or "/"
// is a reference like any other.
struct StagePath {
  std::string path;
};

template <>
struct Value<StagePath> : PlainValue {
  static bool Accepts(const Json& json) {
    return json.IsText() && !json.AsText().starts_with('.') && json.AsText()[0] != '/';
  }
  static void Read(const Json& json, StagePath& value, Reader& reader) {
    Value<std::string>::Read(json, value.path, reader);
  }
  static Json Write(const StagePath& value) { return value.path; }
};

// A number that is multiplied with: 1.5, or "x2" since 2 alone is a plain number.
struct Factor {
  float times = 1;
};

template <>
struct Value<Factor> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsNumber() || json.AsText().starts_with('x'); }
  static void Read(const Json& json, Factor& value, Reader& reader);
  static Json Write(const Factor& value) { return value.times; }
};

// What the animations of a stage can do to the running song: each operation is one that their timed calls name. Without a
// song, or without what an operation is about, nothing happens.
//
// "The player" is whom the person in front of the screen sings, whichever side that is.
class AnimationTool : public Component {
 public:
  // Health and score
  void ChangeMainPlayerHealth(float amount);
  void ChangeMainPlayerHealth(int amount) { ChangeMainPlayerHealth(static_cast<float>(amount)); }
  void ChangeBfHealth(float amount);  // of the figure on the player's side: with sides swapped the player loses it
  void AddGameScore(int score);       // this is the score from now on
  void AddGameScore(Factor factor);   // so many times what it was
  void ChangePlayerHealth2(int change);
  void SetPlayerHealth2(int value);

  void ShowTextGameController(int timeLimit);

  // Singers
  void ChangeMyPlayer(Ref<AnimationMachine> controller);
  void ChangeOpponentPlayer(Ref<AnimationMachine> controller);
  void ChangeGirlfriendPlayer(Ref<AnimationMachine> controller);
  void ChangeMyPlayerInMap(Ref<SceneObject> character);
  void ChangeMyPlayerInMap(StagePath character);
  void ChangeOpPlayerInMap(Ref<SceneObject> character);
  void ChangeOpPlayerInMap(StagePath character);
  void ChangeGirlFriendInMap(Ref<SceneObject> character);

  // The camera
  void FocusCharacter(int role);  // 0: the girlfriend, 1: the player, else the opponent
  void LockFocusCharacter();
  void UnlockFocusCharacter();
  void FocusSceneObject(Ref<SceneObject> object);
  void UnFocusSceneObjectIn(float seconds);
  void SetMapZoom(std::string zoomAndSeconds);     // "0.2:0.5"
  void SetCameraZoom(std::string zoomAndSeconds);  // the same
  void ScreenShakePosition(std::string shakes);    // of stage and camera, "seconds,strength" each: "0.3,0.2:0,0"
  void ScreenShakeRotation(std::string shakes);
  void ScreenShakeScale(std::string shakes);

  // The rest
  void ChangeTapArea(Ref<SceneObject> newTapArea);
  void PlaySound(Ref<AudioClip> clip);
  void PlayBGMusic(Ref<AudioClip> clip);  // none: it stops
  void MappingNote(Ref<NoteMappingData> data);
  void FireActionEvent(Ref<ActionEvent> event);
  void ChangeListSongWeekStoryMode(std::string weekAndSongs);  // "weekId:song,song"

  static void Describe(Type<AnimationTool>& type);
};
