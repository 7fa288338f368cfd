#pragma once

#include <memory>

#include "engine/scene/Scenes.h"
#include "scenes/SceneNames.h"
#include "songs/SongData.h"
#include "state/GameMode.h"

// The controller that each scene has, and the way from one scene to the next.
class SceneController : public Component, public SceneNames {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  void LoadScene(const std::string& scene);
  virtual void ReloadScene();  // at once

  // Both start a song from whatever scene this is. The second lets the scores of a story week run on.
  Routine StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);
  Routine StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek);

  void OnWake() override;
  static void Describe(Type<SceneController>& type);
};
