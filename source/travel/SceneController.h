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

// What a player has set in the row of a song.
struct RowChoices {
  Difficulty difficulty = Difficulty::normal;
  bool isSwapCharacter = false;
  NoteDirection noteDirection = NoteDirection::UP_TO_DOWN;
};

// The controller that each scene has, and the way from one scene to the next: the new one loads in the background while the
// present one says goodbye, waits behind the loading overlay, and begins at once or after an advertisement. It takes the
// overlay down itself. Of several hasty taps the first counts.
class SceneController : public Component, public SceneNames {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  std::vector<Ref<DoTrigger>> listTrigger;  // fired before the scene is left
  float delayTimeBeforeLoading = 0;         // seconds from there to the overlay
  float delayLoadingTime = 1;               // seconds that the overlay is there at least

  static SceneController& Of(const Component& part);  // of the scene in which this stands

  void LoadScene(const std::string& scene);
  virtual void ReloadScene();  // at once

  // Both start a song from whatever scene this is. The second lets the scores of a story week run on.
  Routine StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);
  Routine StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);

  // From a list of songs, in the mode that the list is for. The session keeps the list's own mode until the song is ready.
  virtual void StartRowSong(const SongPtr& song, const RowChoices& choices);

  void OnWake() override;
  static void Describe(Type<SceneController>& type);

 protected:
  // At once; or, where no song may begin without a network, as soon as there is one. Else it says that it is missing.
  void PlayWithNetwork(std::function<void()> play);
  void BeginRowSong(const SongPtr& song, const RowChoices& choices);
  virtual void OnRowSong(const SongPtr&) {}  // one begins
  virtual bool IsTimeForAd() const;          // between this scene and the next
  void HoldScene(const std::string& scene);  // loads it in the background
  bool IsSceneAlmostLoaded() const;          // or there is no such scene
  void AllowHeldScene();
  void ShowAdBeforeHeldScene();  // if it is time for one

  bool isLoadingScene = false;
  std::shared_ptr<SceneLoad> sceneLoadOperation;

 private:
  using Change = std::function<void(LevelController&)>;
  using Way = void (SceneController::*)();

  Routine LoadSceneRoutine(std::string scene);
  Routine StartRoutine(SongPtr song, GameMode mode, Difficulty difficulty, Change begin, Way packIsMissing);
  Routine LoadPack(SongPtr song);  // of its week, behind the overlay
  Routine LeaveRoutine();
  Routine EnterHeldScene(Change before = {});
  void StayHere();
  void StayWithoutPack();
  void BeginAnewWithoutPack();
};
