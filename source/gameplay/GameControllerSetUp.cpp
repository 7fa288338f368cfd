// Sets up everything that a song needs before it can start. Errors are thrown, and SetUpRoutine shows them to the player, so
// that nobody is stuck behind the loading overlay.
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "gameplay/GameController.h"
#include "gameplay/HitLines.h"
#include "gameplay/NoteTimeline.h"
#include "gameplay/SongExit.h"
#include "gameplay/TutorialController.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "hud/MusicTimeBar.h"
#include "stage/AllModLoader.h"
#include "stage/AssetDeliveryDownload.h"
#include "stage/Character.h"
#include "stage/ChartCommands.h"
#include "stage/DataEventHandler.h"
#include "stage/GuestSinger.h"
#include "stage/MapData.h"
#include "stage/SongAnimation.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "stage/TimeMusicTrigger.h"
#include "state/ActiveBoosts.h"
#include "state/LevelController.h"
#include "state/PlayMode.h"
#include "state/PlayResult.h"
#include "state/stores/LocalRepositories.h"
#include "ui/CommonPopup.h"
#include "ui/SceneLoading.h"

void GameController::Begin(const SongPtr& song) {
  const LevelController& session = *LevelController::ins;
  currentPlayResult = timeline->isTwoBoppelMode ? std::make_shared<DuelPlayResult>() : std::make_shared<PlayResult>();
  currentPlayResult->SongId = stageShows->storyId = song->id;
  currentPlayResult->Week = song->week;
  currentPlayResult->WeekId = song->weekId;
  currentPlayResult->SongDifficulty = session.gameDifficultMode;
  const PlayMode& mode = PlayMode::Of(session.gameMode);
  lines->topLinePositionY = mode.upperLineY;
  lines->linePositionY = timeline->isTwoBoppelMode ? -mode.upperLineY : mode.lineY;
  timeline->baseBoxSpeed = timeline->boxSpeed = mode.boxSpeed;
  Run(SetUpRoutine(song));
  if (session.currentSongId == 0 && session.gameMode == GameMode::StoryMode) Object().Add<TutorialController>();
}

Routine GameController::SetUpRoutine(SongPtr song) {
  try {
    co_await SetUpStage(song);
    SetUpClock(song);
    co_await SetUpSingers(song);
    co_await lines->SetUp(mapData);
    SetUpBars();
    SetUpCamera();
    SetUpSpeed();
    PrepareMode();
    SceneLoading::Instance()->EndLoading();
    co_await SceneLoading::Instance()->WaitForTextures();
    Open();
    co_return;
  } catch (const std::exception& error) {
    Log::Error("{}: {}", Path(), error.what());
  }
  OnLoadMusicError();
}

void GameController::OnLoadMusicError() {
  SceneLoading::Instance()->EndLoading();
  if (!CommonPopup::ins) return songExit->GoToHome();
  CommonPopup::ins->Show(
      "ERROR", "Load assets fail, please back to home and try again!", "Home", [this] { songExit->GoToHome(); }, false);
}

// --- the stage -------------------------------------------------------------------------------------------------------

static std::string DifficultySuffix() { return LevelController::ins->DifficultySuffix(); }

// Returns the song's stage for the current difficulty or, if there is none, its stage for all difficulties.
static SceneObject* FindMap(const std::string& id) {
  SceneObject* map = engine->resources.Load<SceneObject>("maps/" + id + DifficultySuffix());
  return map ? map : engine->resources.Load<SceneObject>("maps/" + id);
}

static SceneObject* FindDownloadedMap(const Song& song) {
  const auto packs = AssetDeliveryDownload::Instance();
  if (packs->weekId.empty() || packs->weekId != song.weekId)
    throw std::runtime_error("Map is not found from downloaded asset " + song.weekId);
  SceneObject* map = packs->LoadMap(song.id + DifficultySuffix());
  return map ? map : packs->LoadMap(song.id);
}

static SceneObject& FindMapOf(const Song& song) {
  const LevelController& session = *LevelController::ins;
  if (session.trialMap) return *session.trialMap;
  const bool isPreloaded = session.mapPreload && session.mapPreloadId == song.id;
  if (song.isIncludeInBuild && isPreloaded && session.gameDifficultMode == Difficulty::normal) return *session.mapPreload;
  if (SceneObject* map = song.isIncludeInBuild ? FindMap(song.id) : FindDownloadedMap(song)) return *map;
  throw std::runtime_error("there is no stage for " + song.id);
}

static CharacterChoiceStore& Choices() { return LocalRepositories::Instance().GetCharacterChoiceStore(); }

// Prepares a stage for a song that it wasn't made for. Everything that was timed to the stage's own song is removed or
// stopped, and the new song's events are added. Animations that follow the beat suit any song, so they keep running.
static void AdaptToSong(MapData& stage, const SceneObject& songMap) {
  constexpr auto ALL = SceneObject::Search::ALL;
  SceneObject& object = stage.Object();
  for (auto* events : object.AllBelow<DataEventHandler>(ALL)) events->DestroyNow();
  for (auto* trigger : object.AllBelow<TimeMusicTrigger>(ALL)) trigger->DestroyNow();
  for (auto* guest : object.AllBelow<GuestSinger>(ALL)) guest->notes.clear();
  for (auto* animation : object.AllBelow<SongAnimation>(ALL)) animation->isFrozen = !animation->isInBeats;
  if (LevelController::ins->customSongData) {  // a song that the player has added has no events and no story
    stage.listStartAnimation.clear();
    stage.listEndAnimation.clear();
  } else if (const auto* events = songMap.GetBelow<DataEventHandler>(ALL)) {
    auto& copy = object.Add<DataEventHandler>();
    events->Info().Copy(events, &copy, Copies());
    // The copied listeners act on the song's own stage, which isn't shown, so their callbacks are removed. Listeners for
    // hits and misses of ordinary notes are removed altogether: even without callbacks, they would keep the game from
    // counting these notes.
    std::erase_if(copy.listNoteEvents, [](const auto& item) { return item->IsAboutTouch() && item->noteTag.empty(); });
    for (const auto& listener : copy.listNoteEvents) listener->onTrigger = {};
  }
}

// Returns the id of the stage that replaces the song's own stage: the mode's stage, or the player's choice for this song.
// Empty: the song's own stage is used.
static std::string OtherMapId(const std::string& songId, const MapData& songData) {
  if (const char* ofMode = PlayMode::Of(LevelController::ins->gameMode).stage) return ofMode;
  const std::string chosen = Choices().MapInUseCharacter();
  const bool mayChoose = songData.isAllowChangeCharacter && !songData.UsesFilmSound() && !LevelController::ins->trialMap &&
                         CharacterChoiceStore::IsChosen(chosen, CharacterChoiceStore::DEFAULT_MAP);
  if (!mayChoose) return "";
  Choices().ClearMapInUseCharacter();  // deletes the player's choice of a stage, because it is only valid for one song
  return chosen == songId ? "" : chosen;
}

// Creates the stage. Usually it is the song's own, but the mode or the player can choose another one, which then gets the
// song's music, charts and singers.
void GameController::CreateMap(const Song& song) {
  const SceneObject& songMap = FindMapOf(song);
  auto& songData = songMap.Need<MapData>();
  const std::string otherMapId = OtherMapId(song.id, songData);
  const SceneObject* chosenMap = otherMapId.empty() ? nullptr : FindMap(otherMapId);
  if (chosenMap) stageShows->storyId = otherMapId;

  SceneObject& stage = Instantiate(chosenMap ? *chosenMap : songMap, stageCamera->background.get());
  stage.Show();
  mapData = stage.Need<MapData>();
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer, mapData->girlFriendPlayer})
    if (singer) singer->Object().Hide();  // hidden until LoadSinger has chosen the singer
  if (chosenMap || LevelController::ins->customSongData) AdaptToSong(*mapData, songMap);
  if (!chosenMap) return;

  mapData->musicInst = songData.musicInst;
  mapData->musicVoice = songData.musicVoice;
  mapData->isYoutubeVideoOnly = !songData.UsesFilmSound();
  if (songData.UsesFilmSound()) mapData->videoPlayer = songData.videoPlayer;  // only for the sound: the film isn't visible
  mapData->noteDatas = songData.noteDatas;
  mapData->noteMappingData = songData.noteMappingData;
  sourceMap = songData;
}

Routine GameController::SetUpStage(SongPtr song) {
  if (!mapData) CreateMap(*song);
  MapData::ins = mapData;
  LevelController::ins->ForgetMapData();
  if (const Ref<AllModLoader> sceneries = mapData->allModLoader) {
    co_await Until([sceneries] { return sceneries->isLoadMapDone; });
    sceneries->SetCurrentMap(*mapData);
  }
  if (mapData->noteMappingData) mapData->noteMappingData->listRuntime.clear();  // removes what the last play has added
  if (!Zarbo::EventHandler::ins) co_return;
  auto& commands = Object().Add<ChartCommands>();
  Zarbo::EventHandler::ins->onCommand.Add(&commands, &ChartCommands::HandleEvent);
  commands.onScrollSpeed.Add(timeline.get(), &NoteTimeline::ChangeScrollSpeed);
  if (DataEventHandler::ins) Zarbo::EventHandler::ins->AppendNoteEventListener(DataEventHandler::ins->listNoteEvents);
}

// --- the song clock --------------------------------------------------------------------------------------------------

void GameController::SetUpClock(const SongPtr& song) {
  musicController->onSkip.Add(this, &GameController::SkipTime);
  musicController->onReady.Add(this, &GameController::startGame);
  musicController->onLoadMusicError.Add(this, &GameController::OnLoadMusicError);
  musicController->Init(
      song, {mapData->noteDatas, mapData->musicInst, mapData->musicVoice, mapData->videoPlayer, mapData->UsesFilmSound()});
  musicController->LoadMusic(song);
  ResetGameState();
}

// --- the singers -----------------------------------------------------------------------------------------------------

// Loads the singers. If the player has chosen to sing the opponent's side, and has unlocked that for this song, the sides
// are swapped.
Routine GameController::SetUpSingers(SongPtr song) {
  const std::string opponent = Choices().OpInUseCharacter();
  // Deletes the player's choice of an opponent, because it is only valid for one song.
  if (mapData->opPlayer && mapData->isAllowChangeCharacter) Choices().ClearOpInUseCharacter();
  co_await LoadSinger(&MapData::myPlayer, Choices().InUseCharacter(), CharacterChoiceStore::DEFAULT_BF);
  co_await LoadSinger(&MapData::girlFriendPlayer, Choices().GfInUseCharacter(), CharacterChoiceStore::DEFAULT_GF);
  co_await LoadSinger(&MapData::opPlayer, opponent, CharacterChoiceStore::DEFAULT_OP);
  bool& isSwapped = LevelController::ins->isSwapCharacter;
  isSwapped = isSwapped && song->IsUnlockChar2();
  if (isSwapped) mapData->SwapCharacter();
  mapData->AddTick(*musicController);
}

// Puts the new character in the old one's place, facing the same way.
static void Replace(Ref<Character>& place, Character& newcomer) {
  newcomer.isChosen = true;
  MapData::SwapCharacter(newcomer, *place, true);
  place->Object().Destroy();
  place = newcomer;
}

Routine GameController::LoadSinger(Ref<Character> MapData::* place, std::string chosen, const char* defaultId) {
  if (!((*mapData).*place)) co_return;
  if (mapData->isAllowChangeCharacter && CharacterChoiceStore::IsChosen(chosen, defaultId)) {
    const SceneObject* found = co_await LoadLater<SceneObject>("chars/" + chosen);
    if (found)
      Replace((*mapData).*place, Instantiate(found->Need<Character>()));
    else
      Log::Error("the chosen character chars/{} doesn't exist, so the stage's own character stays", chosen);
  } else if (sourceMap && (*sourceMap).*place) {
    Replace((*mapData).*place, Instantiate(*((*sourceMap).*place)));
  }
  ((*mapData).*place)->Object().Show();
}

// --- the bars --------------------------------------------------------------------------------------------------------

// Replaces the HUD's default bar with the stage's own, also in the list of objects that the HUD shows and hides.
template <class Bar>
static Bar& ReplaceBar(GameUI* gameUI, const SceneObject& original, SceneObject& defaultBar) {
  SceneObject& bar = Instantiate(original, defaultBar.Parent());
  bar.scale = defaultBar.scale;
  bar.SetLocalPosition(defaultBar.LocalPosition());
  bar.SetSiblingIndex(defaultBar.SiblingIndex());
  defaultBar.Hide();
  auto& shown = gameUI->listStartGame;
  const auto listed = std::ranges::find_if(shown, [](const auto& object) { return object && object->template Get<Bar>(); });
  if (listed != shown.end()) *listed = bar;
  return bar.template Need<Bar>();
}

// Prepares the health bar and the time bar. The stage's own bars replace the scene's, except in duels.
void GameController::SetUpBars() {
  if (!timeline->isTwoBoppelMode) LoadCustomHealthBar();
  healthBar->onDie.Add(this, &GameController::PreGameOver);
  healthBar->Reset(*mapData);
  mapData->onSingersChanged.Add(healthBar.get(), &HealthBar::UpdateBar);
  if (!timeline->isTwoBoppelMode) LoadCustomTimeBar();
}

void GameController::LoadCustomHealthBar() {
  if (!mapData->healthBarCustom) return;
  healthBar = ReplaceBar<HealthBar>(gameUI.get(), *mapData->healthBarCustom, healthBar->Object());
  healthBar->Object().Hide();
}

void GameController::LoadCustomTimeBar() {
  const auto* defaultBar = gameUI->Object().GetBelow<MusicTimeBar>(SceneObject::Search::ALL);
  if (mapData->timeBarCustom && defaultBar)
    ReplaceBar<MusicTimeBar>(gameUI.get(), *mapData->timeBarCustom, defaultBar->Object());
}

// --- the camera ------------------------------------------------------------------------------------------------------

void GameController::SetUpCamera() {
  stageCamera->Fit(*mapData);
  lines->CompensateZoom(stageCamera->sceneCameraSize, stageCamera->baseCameraSize);
}

// Fits the hit lines and the notes to the window. Called once a frame, because the window can be resized during a song.
void GameController::FollowWindow() {
  const float oldSize = stageCamera->baseCameraSize, sceneSize = stageCamera->sceneCameraSize;
  if (!stageCamera->FollowWindow()) return;
  lines->CompensateZoom(oldSize, sceneSize);
  lines->CompensateZoom(sceneSize, stageCamera->baseCameraSize);
  timeline->ComputeDistanceMoving();
  timeline->ChangeSpeed(timeline->boxSpeed);
}

// --- the speed of the notes ------------------------------------------------------------------------------------------

void GameController::SetUpSpeed() {
  const LevelController& session = *LevelController::ins;
  float multiple = session.GetCurrentSong()->GetSpeedMultiple(session.gameDifficultMode);
  if (!(multiple > 0)) {
    Log::Error("the song {}: {} can't be the factor for the speed of its notes, so 1 is used", currentPlayResult->SongId,
               multiple);
    multiple = 1;
  }
  const float base = timeline->baseBoxSpeed;
  const float speed = (base + musicController->levelData->speedOffset) * multiple * ActiveBoosts::GetSpeedFactor();
  timeline->ComputeDistanceMoving();
  timeline->ChangeSpeed(speed > 0 ? speed : base);
  gameUI->UpdateScoreInfo();  // shows the new speed in the score line
  Log::Info("resetSpeed :: {} - timeMoving :: {} - distanceMoving :: {}--- speed multiple : {}", timeline->boxSpeed,
            timeline->timeMoving, timeline->distanceMoving, multiple);
}

// --- the intro -------------------------------------------------------------------------------------------------------

void GameController::Open() {
  stageShows->onBegin.Add(this, [this] {
    isReadyToPlay = false;
    gameUI->StartAnimation();
  });
  stageShows->onSkipped.Add(gameUI.get(), &GameUI::EndAnimation);
  if (mapData->listStartAnimation.empty()) return ReadyToPlay();
  stageShows->PlayAnimations(mapData->listStartAnimation, mapData->backgroundMusicStart, 0, [this] { ReadyToPlay(); });
}
