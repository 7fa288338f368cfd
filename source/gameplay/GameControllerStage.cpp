// The camera, and what the chart tells the stage.
#include "audio/MusicController.h"
#include "gameplay/GameController.h"
#include "stage/Character.h"
#include "stage/MapData.h"

void GameController::HandleEvent(Zarbo::NoteEventItem&) {}
void GameController::FocusCharacter(Character*) {}
void GameController::FocusObject(SceneObject&) {}
void GameController::FollowFocusObject() {}
void GameController::LockFocusCharacter() {}
void GameController::SetMapZoom(float, float) {}
void GameController::SetCameraZoom(float, float) {}
void GameController::ScreenShakePosition(const std::string&, const std::string&) {}
void GameController::ScreenShakeScale(const std::string&, const std::string&) {}
void GameController::ScreenShakeRotation(const std::string&, const std::string&) {}
void GameController::ChangeTapArea(const SceneObject&) {}

void GameController::AddTick(MapData& map) {
  for (const Ref<Character>& singer : {map.myPlayer, map.opPlayer, map.girlFriendPlayer})
    if (singer) musicController->onBPMTick.Add(singer.get(), &Character::Idle);
  for (const Ref<SceneObject>& object : map.listTick) musicController->listTick.push_back(object);
}

void GameController::RemoveTick(MapData&) {}
void GameController::SkipAnimation() {}
void GameController::SkipAnimationOld() {}
Routine GameController::PlayRemainingAnimationsRoutine() { co_return; }
void GameController::RescaleLinePositions(float, float) {}
