#include "scenes/SceneController.h"

#include "engine/Engine.h"
#include "state/LevelController.h"

void SceneController::LoadScene(const std::string& scene) { engine->scenes.Load(scene); }

void SceneController::ReloadScene() { engine->scenes.Load(engine->scenes.Name()); }

Routine SceneController::StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  LevelController::ins->gameDifficultMode = difficulty;
  LevelController::ins->StartGame(mode, song->id, isTryWeek);
  LoadScene(LevelController::GetSceneGameName());
  co_return;
}

Routine SceneController::StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  LevelController::ins->gameDifficultMode = difficulty;
  LevelController::ins->PrepareStartGame(mode, song->id, isTryWeek);
  LoadScene(LevelController::GetSceneGameName());
  co_return;
}

void SceneController::OnWake() {
  if (LevelController::ins) LevelController::ins->SceneHasBegun();
}

void SceneController::Describe(Type<SceneController>&) {}
