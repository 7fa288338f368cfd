#pragma once

#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "core/GameMode.h"
#include "engine/scene/Scenes.h"
#include "songs/SongData.h"
#include "stage/DoTrigger.h"
#include "state/SceneNames.h"

class LevelController;

// The options that a player has set in a song's row.
struct SongRowOptions {
  Difficulty difficulty = Difficulty::normal;
  bool isSwapCharacter = false;
  NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
};

// Controls a scene and the change to the next one. While the next scene loads in the background, the current scene plays its
// exit animation, then shows the loading overlay and sometimes an advertisement. Then the next scene starts, and removes the
// overlay. Further taps during the change are ignored.
class SceneController : public Component, public SceneNames {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  std::vector<Ref<DoTrigger>> listTrigger;  // fired before the scene is left
  float delayTimeBeforeLoading = 0;         // seconds from firing listTrigger to the loading overlay
  float delayLoadingTime = 1;               // minimum seconds that the loading overlay is shown

  static SceneController& Of(const Component& part);  // returns the controller of this component's scene

  void LoadScene(const std::string& scene);
  virtual void ReloadScene();  // reloads the current scene, without the loading overlay

  // Starts a song. Can be called in any scene.
  Routine StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);
  // Like StartSongRoutine, but keeps the total score and the score of the story week.
  Routine StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);

  // Starts a song from a list, in the list's mode. If the player has chosen rising notes, starts that mode's variant with
  // rising notes.
  virtual void StartSongFromList(const SongPtr& song, const SongRowOptions& options);

  void OnWake() override;
  static void Describe(Type<SceneController>& type);

 protected:
  // Calls `play`. If songs need a network and there is none, shows a message instead.
  void PlayWithNetwork(std::function<void()> play);
  void BeginSongFromList(const SongPtr& song, const SongRowOptions& options);
  virtual void OnSongFromList(const SongPtr&) {}  // called when a song is started from a list
  virtual bool IsTimeForAd() const;               // whether an advertisement is due before the next scene
  void PreloadScene(const std::string& scene);    // loads the scene in the background, but doesn't start it
  bool IsSceneAlmostLoaded() const;               // also true if the scene doesn't exist
  void StartPreloadedScene();
  void ShowAdBeforePreloadedScene();  // starts the preloaded scene, after an advertisement if IsTimeForAd returns true

  bool isLoadingScene = false;
  std::shared_ptr<SceneLoad> sceneLoadOperation;

 private:
  using Change = std::function<void(LevelController&)>;
  using Fallback = void (SceneController::*)();

  Routine LoadSceneRoutine(std::string scene);
  Routine StartRoutine(SongPtr song, GameMode mode, Difficulty difficulty, Change begin, Fallback withoutPack);
  Routine LoadPack(SongPtr song);  // downloads the files for the song's week while the loading overlay is shown
  Routine LeaveRoutine();
  Routine EnterPreloadedScene(Change before = {});
  void StayHere();
  void StayWithoutPack();
  void RestartWithoutPack();
};
