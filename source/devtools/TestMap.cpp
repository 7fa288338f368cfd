#include "devtools/TestMap.h"

#include "engine/scene/Scenes.h"
#include "state/LevelController.h"

REGISTER_TYPE(TestMap);

void TestMap::OnStart() {
  if (!mapData) return;
  LevelController::ins->StartGame(GameMode::FreePlay, mapData->Object().name, false);
  LevelController::ins->trialMap = mapData->Object();
  engine->scenes.Load(LevelController::GetSceneGameName());
}
