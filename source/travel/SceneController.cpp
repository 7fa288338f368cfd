#include "travel/SceneController.h"

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "core/DelayedCall.h"
#include "engine/Engine.h"
#include "engine/base/Answer.h"
#include "stage/AssetDeliveryDownload.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"
#include "ui/ToastManager.h"

void SceneController::OnWake() {
  if (LevelController::ins) LevelController::ins->SceneHasBegun();
}

void SceneController::LoadScene(const std::string& scene) { Run(LoadSceneRoutine(scene)); }
void SceneController::ReloadScene() { engine->scenes.Load(engine->scenes.Name()); }

Routine SceneController::LoadSceneRoutine(std::string scene) {
  if (std::exchange(isLoadingScene, true)) co_return;
  HoldScene(scene);
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  co_await LeaveRoutine();
  co_await EnterHeldScene();
}

Routine SceneController::StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  return StartRoutine(song, mode, difficulty, isTryWeek, &LevelController::StartGame);
}

Routine SceneController::StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  return StartRoutine(song, mode, difficulty, isTryWeek, &LevelController::PrepareStartGame);
}

Routine SceneController::StartRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek,
                                      StartOfSong start) {
  if (std::exchange(isLoadingScene, true)) co_return;
  co_await LeaveRoutine();
  LevelController& session = *LevelController::ins;
  session.gameDifficultMode = difficulty;
  if (!song->isIncludeInBuild) {
    co_await LoadPack(song);
    if (!AssetDeliveryDownload::Instance()->HasLoadedMap()) co_return BeginAnew();
  }
  HoldScene(LevelController::GetSceneGameName());
  AudioManager2::Instance()->PlaySFX("confirmMenu");
  (session.*start)(mode, song->id, isTryWeek);
  co_await EnterHeldScene();
}

Routine SceneController::LoadPack(SongPtr song) {
  Log::Info("This song is load from server {}", song->id);
  const Ref<AssetDeliveryDownload> packs = AssetDeliveryDownload::Instance();
  for (packs->LoadPack(*song); !packs->isDone; co_await FixedStep())
    SceneLoading::Instance()->ShowCustomLoadingText(packs->statusText);
}

Routine SceneController::LeaveRoutine() {
  DoTrigger::FireAll(listTrigger);
  co_await Seconds(delayTimeBeforeLoading);
  SceneLoading::Instance()->StartLoading();
  co_await Seconds(delayLoadingTime);
}

// The message would go with the scene, so it waits for the fresh one.
void SceneController::BeginAnew() {
  StayHere();
  ReloadScene();
  RoutineFunction::Instance()->PlayAfterTime(
      SceneLoading::Instance()->animTime, [] { ToastManager::Instance()->showToast("Load asset fail, please try again!"); });
}

void SceneController::StayHere() {
  SceneLoading::Instance()->EndLoading();
  isLoadingScene = false;
}

void SceneController::HoldScene(const std::string& scene) {
  sceneLoadOperation = engine->scenes.LoadInBackground(scene);
  sceneLoadOperation->mayBegin = false;
}

bool SceneController::IsSceneAlmostLoaded() const {
  return sceneLoadOperation->Progress() >= 0.9f || sceneLoadOperation->IsDone();
}

Routine SceneController::EnterHeldScene() {
  co_await Until([this] { return IsSceneAlmostLoaded(); });
  if (sceneLoadOperation->IsDone())  // although it is held: there is no such scene
    StayHere();
  else
    ShowAdBeforeHeldScene();
}

void SceneController::AllowHeldScene() {
  if (sceneLoadOperation) sceneLoadOperation->mayBegin = true;
}

void SceneController::ShowAdBeforeHeldScene() {
  if (PlayerStats::GetNumberTimePlayGame() < GameConstants::MIN_LAUNCHES_FOR_START_AD) return AllowHeldScene();
  AdsManager::ShowAdsThen(false, Answer<>(this, &SceneController::AllowHeldScene));
}

void SceneController::Describe(Type<SceneController>& type) {
  type.Field("listTrigger", &SceneController::listTrigger)
      .Field("delayTimeBeforeLoading", &SceneController::delayTimeBeforeLoading)
      .Field("delayLoadingTime", &SceneController::delayLoadingTime)
      .Action("LoadScene", &SceneController::LoadScene)
      .Action("ReloadScene", &SceneController::ReloadScene);
}
REGISTER_TYPE(SceneController);
