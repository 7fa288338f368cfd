// From the choice of a song to the moment when it may begin. What is wrong on the way is thrown, and SetUpRoutine tells the
// player: nobody waits behind the loading overlay for something that will never come.
#include "audio/AudioManager2.h"
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "gameplay/GameController.h"
#include "hud/GameUI.h"
#include "hud/HealthBar.h"
#include "hud/MusicTimeBar.h"
#include "stage/AllModLoader.h"
#include "stage/AssetDeliveryDownload.h"
#include "stage/Character.h"
#include "stage/DataEventHandler.h"
#include "stage/InGameAnimationControl.h"
#include "stage/MapData.h"
#include "stage/NoteThemeData.h"
#include "stage/StageCamera.h"
#include "stage/StageShows.h"
#include "state/LevelController.h"
#include "state/stores/LocalRepositories.h"
#include "tuning/GameConstants.h"
#include "ui/ImageAnimate.h"
#include "ui/SceneLoading.h"

void GameController::LoadSpeedSettings() {
  linePositionY = GameConstants::TAP_LINE_Y;
  topLinePositionY = GameConstants::PERFECT_LINE_Y;
  baseBoxSpeed = GameConstants::BASE_BOX_SPEED;
}

Routine GameController::SetUpRoutine(SongPtr song) {
  try {
    co_await LoadLevelRoutine(song);
    co_return;
  } catch (const std::exception& error) {
    Log::Error("{}: {}", Path(), error.what());
  }
  OnLoadMusicError();
}

// If that is what the player wants, and has opened for this song.
static void SwapSides(MapData& map, const Song& song) {
  bool& isSwapped = LevelController::ins->isSwapCharacter;
  isSwapped = isSwapped && song.IsUnlockChar2();
  if (isSwapped) map.SwapCharacter();
}

Routine GameController::LoadLevelRoutine(SongPtr song) {
  Ref<MapData> sourceMap;
  if (stageCamera->background) sourceMap = LoadMap(*song);
  if (const Ref<AllModLoader> sceneries = mapData->allModLoader) {
    co_await Until([sceneries] { return sceneries->isLoadMapDone; });
    sceneries->SetCurrentMap(*mapData);
  }
  if (mapData->noteMappingData) mapData->noteMappingData->listRuntime.clear();  // of the play before

  ClearMapAnimations();
  musicController->onSkip.Add(this, &GameController::SkipTime);
  musicController->onReady.Add(this, &GameController::startGame);
  musicController->onLoadMusicError.Add(this, &GameController::OnLoadMusicError);
  musicController->Init(song, {mapData->noteDatas, mapData->musicInst, mapData->musicVoice});
  musicController->LoadMusic(song);
  ResetGameState();

  co_await LoadMyPlayer(sourceMap);
  co_await LoadGFPlayer(sourceMap);
  co_await LoadOPPlayer(sourceMap);
  SwapSides(*mapData, *song);
  co_await LoadTapArea();

  mapData->AddTick(*musicController);
  LoadCustomHealthBar(*mapData);
  LoadCustomCharacterHealthBar(mapData->myPlayer.get(), mapData->opPlayer.get());
  healthBar->onDie.Add(this, &GameController::PreGameOver);
  healthBar->Reset(*mapData);
  mapData->onSingersChanged.Add(healthBar.get(), &HealthBar::UpdateBar);
  LoadCustomTimeBar();
  if (Zarbo::EventHandler::ins) Zarbo::EventHandler::ins->onCommand.Add(this, &GameController::HandleEvent);
  if (Zarbo::EventHandler::ins && DataEventHandler::ins)
    Zarbo::EventHandler::ins->AppendNoteEventListener(DataEventHandler::ins->listNoteEvents);
  FitCamera();
  ComputeDistanceMoving();
  resetSpeed();

  SceneLoading::Instance()->EndLoading();
  Open();
  LevelController::ins->mapPreload = nullptr;
  LevelController::ins->mapPreloadId.clear();
}

// --- the stage -------------------------------------------------------------------------------------------------------

static std::string DifficultySuffix() {
  const Difficulty difficulty = LevelController::ins->gameDifficultMode;
  return difficulty == Difficulty::normal ? "" : "-" + std::string(NameOf(difficulty));
}

// The one for the present difficulty, else the one for all.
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
  const bool isPreloaded = session.mapPreload && session.mapPreloadId == song.id;
  if (song.isIncludeInBuild && isPreloaded && session.gameDifficultMode == Difficulty::normal) return *session.mapPreload;
  if (SceneObject* map = song.isIncludeInBuild ? FindMap(song.id) : FindDownloadedMap(song)) return *map;
  throw std::runtime_error("there is no stage for " + song.id);
}

static CharacterChoiceStore& Choices() { return LocalRepositories::Instance().GetCharacterChoiceStore(); }

// What happens on a stage at moments of its own song would come at odd moments of another one.
static void TakeEvents(const SceneObject& songMap, SceneObject& stage) {
  for (auto* own : stage.AllBelow<DataEventHandler>(SceneObject::Search::ALL)) own->DestroyNow();
  const auto* events = songMap.GetBelow<DataEventHandler>(SceneObject::Search::ALL);
  if (events) events->Info().Copy(events, &stage.Add<DataEventHandler>(), Copies());
}

// Puts up the song's stage, or the one that the player has chosen for this song. The chosen one gets the song's own music,
// charts and singers: what is returned is the template that the singers come from.
Ref<MapData> GameController::LoadMap(const Song& song) {
  const SceneObject& songMap = FindMapOf(song);
  auto& songData = songMap.Need<MapData>();
  const std::string chosenMapId = Choices().MapInUseCharacter();
  Choices().ClearMapInUseCharacter();
  const bool mayChoose =
      songData.isAllowChangeCharacter && CharacterChoiceStore::IsChosen(chosenMapId, CharacterChoiceStore::DEFAULT_MAP);
  const SceneObject* chosenMap = mayChoose ? FindMap(chosenMapId) : nullptr;
  if (chosenMap) stageShows->storyId = chosenMapId;

  SceneObject& stage = Instantiate(chosenMap ? *chosenMap : songMap, stageCamera->background.get());
  stage.Show();
  mapData = stage.Need<MapData>();
  for (const Ref<Character>& singer : {mapData->myPlayer, mapData->opPlayer, mapData->girlFriendPlayer})
    if (singer) singer->Object().Hide();  // until it is clear who will stand there
  if (!chosenMap) return nullptr;

  mapData->musicInst = songData.musicInst;
  mapData->musicVoice = songData.musicVoice;
  mapData->noteDatas = songData.noteDatas;
  mapData->noteMappingData = songData.noteMappingData;
  TakeEvents(songMap, stage);
  return songData;
}

void GameController::Open() {
  stageShows->onBegin.Add(this, [this] {
    isReadyToPlay = false;
    gameUI->StartAnimation();
  });
  stageShows->onSkipped.Add(gameUI.get(), &GameUI::EndAnimation);
  if (mapData->listStartAnimation.empty()) return ReadyToPlay();
  stageShows->PlayAnimations(mapData->listStartAnimation, mapData->backgroundMusicStart, 0, [this] { ReadyToPlay(); });
}

// --- the singers -----------------------------------------------------------------------------------------------------

Routine GameController::LoadMyPlayer(Ref<MapData> sourceMap) {
  return LoadSinger(&MapData::myPlayer, Choices().InUseCharacter(), CharacterChoiceStore::DEFAULT_BF, sourceMap);
}

Routine GameController::LoadOPPlayer(Ref<MapData> sourceMap) {
  const std::string chosen = Choices().OpInUseCharacter();
  if (mapData->isAllowChangeCharacter) Choices().ClearOpInUseCharacter();  // it was for one song
  return LoadSinger(&MapData::opPlayer, chosen, CharacterChoiceStore::DEFAULT_OP, sourceMap);
}

Routine GameController::LoadGFPlayer(Ref<MapData> sourceMap) {
  return LoadSinger(&MapData::girlFriendPlayer, Choices().GfInUseCharacter(), CharacterChoiceStore::DEFAULT_GF, sourceMap);
}

// The newcomer stands where the one before stood, and looks where that one looked.
static void Replace(Ref<Character>& place, Character& newcomer) {
  MapData::SwapCharacter(newcomer, *place, true);
  place->Object().Destroy();
  place = newcomer;
}

Routine GameController::LoadSinger(Ref<Character> MapData::* place, std::string chosen, const char* usual,
                                   Ref<MapData> sourceMap) {
  if (!((*mapData).*place)) co_return;
  if (mapData->isAllowChangeCharacter && CharacterChoiceStore::IsChosen(chosen, usual)) {
    const SceneObject* found = co_await LoadLater<SceneObject>("chars/" + chosen);
    if (found)
      Replace((*mapData).*place, Instantiate(found->Need<Character>()));
    else
      Log::Error("The chosen character is not among those in chars/. Look at its id on the screen where it is chosen.");
  } else if (sourceMap && (*sourceMap).*place) {
    Replace((*mapData).*place, Instantiate(*((*sourceMap).*place)));
  }
  ((*mapData).*place)->Object().Show();
}

// --- bars and camera -------------------------------------------------------------------------------------------------

// A stage's own bar takes the place of the usual one, also among what the HUD hides and shows.
template <class Bar>
static Bar& ReplaceBar(GameUI* gameUI, const SceneObject& original, SceneObject& usual) {
  SceneObject& bar = Instantiate(original, usual.Parent());
  bar.scale = usual.scale;
  bar.SetLocalPosition(usual.LocalPosition());
  bar.SetSiblingIndex(usual.SiblingIndex());
  usual.Hide();
  auto& shown = gameUI->listStartGame;
  const auto listed = std::ranges::find_if(shown, [](const auto& object) { return object && object->template Get<Bar>(); });
  if (listed != shown.end()) *listed = bar;
  return bar.template Need<Bar>();
}

void GameController::LoadCustomHealthBar(MapData& map) {
  if (!map.healthBarCustom) return;
  healthBar = ReplaceBar<HealthBar>(gameUI.get(), *map.healthBarCustom, healthBar->Object());
  healthBar->Object().Hide();
}

void GameController::LoadCustomTimeBar() {
  auto* usual = engine->world.Find<MusicTimeBar>(SceneObject::Search::ALL);
  if (mapData->timeBarCustom && usual) ReplaceBar<MusicTimeBar>(gameUI.get(), *mapData->timeBarCustom, usual->Object());
}

void GameController::LoadCustomCharacterHealthBar(Character* myCharacter, Character* opCharacter) {
  const auto paint = [](const Character* character, const Ref<Image>& half) {
    if (character && character->isCustomHealthBarColor && half) half->color = character->healthBarColor;
  };
  paint(myCharacter, healthBar->myHealthImage);
  paint(opCharacter, healthBar->opHealthImage);
}

void GameController::FitCamera() {
  stageCamera->Fit(*mapData);
  RescaleLinePositions(stageCamera->sceneCameraSize, stageCamera->baseCameraSize);
}

// Once a frame: the window may change its size at any moment of a song.
void GameController::FollowWindow() {
  const float oldSize = stageCamera->baseCameraSize, sceneSize = stageCamera->sceneCameraSize;
  if (!stageCamera->FollowWindow()) return;
  CompleteTweens(*tTapArea);  // it may still be on its way in
  RescaleLinePositions(oldSize, sceneSize);
  RescaleLinePositions(sceneSize, stageCamera->baseCameraSize);
  ComputeDistanceMoving();
  ChangeSpeed(boxSpeed);
}
