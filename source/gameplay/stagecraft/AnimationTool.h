#pragma once

#include <string>

#include "engine/motion/AnimationMachine.h"
#include "engine/scene/SceneObject.h"
#include "engine/sound/AudioClip.h"
#include "songs/NoteMappingData.h"
#include "state/ActionEvent.h"

// The path of an object on the stage, like "Singers/Mirror". Animations that aren't part of the stage can't refer to its
// objects directly, so they use such paths. A text that begins with "." or "/" is an ordinary reference instead.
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

// A factor for the score, written as 1.5 or "x2". A plain 2 would be read as a score, not as a factor.
struct Factor {
  float times = 1;
};

template <>
struct Value<Factor> : PlainValue {
  static bool Accepts(const Json& json) { return json.IsNumber() || json.AsText().starts_with('x'); }
  static void Read(const Json& json, Factor& value, Reader& reader);
  static Json Write(const Factor& value) { return value.times; }
};

// The functions that a stage's animations can call to change the running song. A function does nothing if there is no song,
// or if the object it acts on is missing.
//
// "MyPlayer" is the singer whose part the player sings by default. The opponent, or "Op", is the singer on the other side.
// Both names keep their meaning if the player has chosen the opponent's part.
class AnimationTool : public Component {
 public:
  // Health and score
  void ChangeMainPlayerHealth(float amount);  // adds health; negative: takes it away
  void ChangeMainPlayerHealth(int amount) { ChangeMainPlayerHealth(static_cast<float>(amount)); }
  // Like ChangeMainPlayerHealth, but if the player sings the opponent's part, a positive amount takes health away.
  void ChangeBfHealth(float amount);
  void AddGameScore(int score);      // despite its name, sets the score
  void AddGameScore(Factor factor);  // despite its name, multiplies the score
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
  void FocusCharacter(int role);  // 0: the drummer, 1: the player's singer, any other number: the opponent
  void LockFocusCharacter();
  void UnlockFocusCharacter();
  void FocusSceneObject(Ref<SceneObject> object);
  void UnFocusSceneObjectIn(float seconds);
  void SetMapZoom(std::string zoomAndSeconds);     // "0.2:0.5": 20% larger, within 0.5 seconds
  void SetCameraZoom(std::string zoomAndSeconds);  // like SetMapZoom, but for everything on the screen, notes included
  // "0.3,0.2:0,0" shakes the stage for 0.3 seconds with strength 0.2, and the camera for 0 seconds.
  void ScreenShakePosition(std::string shakes);
  void ScreenShakeRotation(std::string shakes);
  void ScreenShakeScale(std::string shakes);

  void ChangeTapArea(Ref<SceneObject> newTapArea);  // replaces the hit lines with copies of this template
  void PlaySound(Ref<AudioClip> clip);
  void PlayBGMusic(Ref<AudioClip> clip);  // null: stops the music
  void MappingNote(Ref<NoteMappingData> data);
  void FireActionEvent(Ref<ActionEvent> event);
  void ChangeListSongWeekStoryMode(std::string weekAndSongs);  // "weekId:song,song", or "all:song,song" for all weeks

  static void Describe(Type<AnimationTool>& type);
};
