#include "travel/SceneController.h"

#include "ads/AdsManager.h"
#include "audio/AudioManager2.h"
#include "audio/ScreenMusic.h"
#include "core/DelayedCall.h"
#include "core/GameAnalytics.h"
#include "engine/Engine.h"
#include "engine/base/Callback.h"
#include "engine/scene/World.h"
#include "online/NetworkConnectionStatus.h"
#include "stage/AssetDeliveryDownload.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "state/PlayerStats.h"
#include "tuning/GameConstants.h"
#include "ui/SceneLoading.h"
#include "ui/ToastManager.h"

void SceneController::OnWake() {
  if (LevelController::ins) LevelController::ins->OnSceneBegun();
}

SceneController& SceneController::Of(const Component& part) { return *Ref(part.Object().GetAbove<SceneController>()); }

void SceneController::LoadScene(const std::string& scene) { Run(LoadSceneRoutine(scene)); }
void SceneController::ReloadScene() { engine->scenes.Load(engine->scenes.Name()); }

static void PlayConfirmation() { AudioManager2::Instance()->PlaySFX("confirmMenu"); }

Routine SceneController::LoadSceneRoutine(std::string scene) {
  if (std::exchange(isLoadingScene, true)) co_return;
  PreloadScene(scene);
  PlayConfirmation();
  co_await LeaveRoutine();
  co_await EnterPreloadedScene();
}

// The function of LevelController that prepares a song: StartGame sets the scores of the story to 0, and PrepareStartGame
// keeps them.
using Begin = void (LevelController::*)(GameMode, const std::string&, bool);
static auto ChangeFor(const SongPtr& song, GameMode mode, bool isTryWeek, Begin begin) {
  return [=](LevelController& session) {
    PlayConfirmation();
    session.UseScoresOf(mode);
    (session.*begin)(mode, song->id, isTryWeek);
  };
}

Routine SceneController::StartSongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  const auto begin = ChangeFor(song, mode, isTryWeek, &LevelController::StartGame);
  return StartRoutine(song, mode, difficulty, begin, &SceneController::RestartWithoutPack);
}

Routine SceneController::StartNextStorySongRoutine(SongPtr song, GameMode mode, Difficulty difficulty, bool isTryWeek) {
  const auto begin = ChangeFor(song, mode, isTryWeek, &LevelController::PrepareStartGame);
  return StartRoutine(song, mode, difficulty, begin, &SceneController::RestartWithoutPack);
}

void SceneController::StartSongFromList(const SongPtr& song, const SongRowOptions& options) {
  PlayWithNetwork([=, this] { BeginSongFromList(song, options); });
}

void SceneController::BeginSongFromList(const SongPtr& song, const SongRowOptions& options) {
  if (isLoadingScene) return;
  const GameMode listed = LevelController::ins->gameMode;
  const PlayMode& list = PlayMode::Of(listed);
  const bool rises = options.noteDirection == NoteDirection::DOWN_TO_UP && list.risingMode;
  const GameMode mode = rises ? *list.risingMode : listed;
  const auto begin = [=](LevelController& session) {
    session.UseScoresOf(mode);
    session.isSwapCharacter = options.isSwapCharacter;
    session.StartGame(mode, song->id, false);
  };
  AudioManager2::Instance()->StopBGM();
  PlayConfirmation();
  OnSongFromList(song);
  Run(StartRoutine(song, mode, options.difficulty, begin, &SceneController::StayWithoutPack));
  if (*list.playEvent) GameAnalytics::SendDesignEvent(list.playEvent + song->id);
}

void SceneController::PlayWithNetwork(std::function<void()> play) {
  const Ref<NetworkConnectionStatus> network = NetworkConnectionStatus::ins;
  if (!NetworkConnectionStatus::isNeededToPlay || !network) return play();
  network->checkNetwork({this, [=](bool isReachable) {
                           if (isReachable) return play();
                           ToastManager::Instance()->showToast("Network is not available, please try again later!");
                         }});
}

Routine SceneController::StartRoutine(SongPtr song, GameMode mode, Difficulty difficulty, Change begin,
                                      Fallback withoutPack) {
  if (std::exchange(isLoadingScene, true)) co_return;
  co_await LeaveRoutine();
  LevelController::ins->gameDifficultMode = difficulty;  // set now, to keep the choice even if the song can't start
  if (!song->isIncludeInBuild) {
    co_await LoadPack(song);
    if (!AssetDeliveryDownload::Instance()->HasLoadedMap()) co_return (this->*withoutPack)();
  }
  PreloadScene(PlayMode::Of(mode).scene);
  co_await EnterPreloadedScene(begin);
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

static void SayThatPackIsMissing() { ToastManager::Instance()->showToast("Load asset fail, please try again!"); }

void SceneController::StayWithoutPack() {
  StayHere();
  // Plays the screen's music again, which was stopped for the song that now can't start.
  if (auto* music = engine->world.Find<ScreenMusic>()) music->Play();
  SayThatPackIsMissing();
}

// Shows the error message only after reloading the scene, because the reload would remove it.
void SceneController::RestartWithoutPack() {
  StayHere();
  ReloadScene();
  RoutineFunction::Instance()->PlayAfterTime(SceneLoading::Instance()->animTime, SayThatPackIsMissing);
}

void SceneController::StayHere() {
  SceneLoading::Instance()->EndLoading();
  isLoadingScene = false;
}

void SceneController::PreloadScene(const std::string& scene) {
  sceneLoadOperation = engine->scenes.Preload(scene);
  sceneLoadOperation->mayBegin = false;
}

bool SceneController::IsSceneAlmostLoaded() const {
  return sceneLoadOperation->Progress() >= 0.9f || sceneLoadOperation->IsDone();
}

Routine SceneController::EnterPreloadedScene(Change before) {
  co_await Until([this] { return IsSceneAlmostLoaded(); });
  // The scene can't have started, because `mayBegin` is still false. So if IsDone returns true, loading has failed: the
  // scene is missing or broken.
  if (sceneLoadOperation->IsDone()) co_return StayHere();
  if (before) before(*LevelController::ins);
  ShowAdBeforePreloadedScene();
}

void SceneController::StartPreloadedScene() {
  if (sceneLoadOperation) sceneLoadOperation->mayBegin = true;
}

bool SceneController::IsTimeForAd() const {
  return PlayerStats::GetNumberTimePlayGame() >= GameConstants::MIN_LAUNCHES_FOR_START_AD;
}

void SceneController::ShowAdBeforePreloadedScene() {
  if (!IsTimeForAd()) return StartPreloadedScene();
  AdsManager::ShowAdsThen(false, Callback<>(this, &SceneController::StartPreloadedScene));
}

void SceneController::Describe(Type<SceneController>& type) {
  type.Field("listTrigger", &SceneController::listTrigger)
      .Field("delayTimeBeforeLoading", &SceneController::delayTimeBeforeLoading)
      .Field("delayLoadingTime", &SceneController::delayLoadingTime)
      .Action("LoadScene", &SceneController::LoadScene)
      .Action("ReloadScene", &SceneController::ReloadScene);
}
REGISTER_TYPE(SceneController);
