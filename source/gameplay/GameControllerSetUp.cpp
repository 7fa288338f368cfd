// The stage, the singers, the tap areas, and what opens a song.
#include "audio/MusicController.h"
#include "engine/Engine.h"
#include "engine/files/Resources.h"
#include "gameplay/GameController.h"
#include "hud/HealthBar.h"
#include "stage/Character.h"
#include "stage/MapData.h"
#include "state/GameConstants.h"
#include "state/LevelController.h"
#include "ui/ImageAnimate.h"
#include "ui/SceneLoading.h"

void GameController::LoadSpeedSettings() {
  linePositionY = GameConstants::TAP_LINE_Y;
  topLinePositionY = GameConstants::PERFECT_LINE_Y;
  baseBoxSpeed = GameConstants::BASE_BOX_SPEED;
}

Routine GameController::LoadLevelRoutine(SongPtr song) {
  if (background) {
    const SceneObject* stage = co_await LoadLater<SceneObject>("maps/" + song->id);
    mapData = Instantiate(*stage, background.get()).Need<MapData>();
  }
  ClearMapAnimations();
  musicController->Init(song, *this);
  musicController->LoadMusic(song);
  focusSwitchInterval =
      static_cast<float>(GameConstants::FOCUS_CHANGE_BEATS) * 60 / static_cast<float>(musicController->bpm);
  ResetGameState();
  co_await LoadTapArea();
  AddTick(*mapData);
  healthBar->onDie.Add(this, &GameController::PreGameOver);
  healthBar->Reset(*mapData);
  InitPerfectArea();
  baseCameraSize = mainCamera->size;
  baseMapScale = currentMapZoom = mapData->Object().scale.x;
  ComputeDistanceMoving();
  resetSpeed();
  SceneLoading::Instance()->EndLoading();
  ReadyToPlay();
}

Routine GameController::LoadMyPlayer(Ref<MapData>) { co_return; }
Routine GameController::LoadOPPlayer(Ref<MapData>) { co_return; }
Routine GameController::LoadGFPlayer(Ref<MapData>) { co_return; }

Routine GameController::LoadTapArea() {
  const SceneObject& original = mapData->tapArea ? *mapData->tapArea : *gDefaultTapArea;
  tTapArea = Instantiate(original, &Object(), glm::vec3(0, linePositionY, 0));
  tTapArea->Hide();
  for (ImageAnimate* button : tTapArea->AllBelow<ImageAnimate>(SceneObject::Search::ALL)) listTouchEffect.push_back(button);
  musicController->listTick.push_back(tTapArea);
  SetupTapAreaLayers();
  co_return;
}

void GameController::LoadCustomHealthBar(MapData&) {}
void GameController::LoadCustomTimeBar() {}
void GameController::LoadCustomCharacterHealthBar(Character*, Character*) {}
Routine GameController::PlayIntroRoutine() { co_return; }
Routine GameController::RunAnimation(Ref<SceneObject>) { co_return; }
