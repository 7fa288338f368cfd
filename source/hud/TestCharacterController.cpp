#include "hud/TestCharacterController.h"

#include "engine/Engine.h"
#include "engine/scene/World.h"
#include "engine/touch/Input.h"
#include "stage/Character.h"

REGISTER_TYPE(TestCharacterController);

void TestCharacterController::OnWake() {
  character = engine->world.Find<Character>();
  if (!character) Log::Warning("{}: there is no character in this scene", Path());
}

void TestCharacterController::OnUpdate() {
  static constexpr const char* LANES[] = {"Left", "Down", "Up", "Right"};
  const Input& keys = engine->input;
  if (keys.WasPressed("0")) ChooseMode(false, false);
  if (keys.WasPressed("1")) ChooseMode(true, false);
  if (keys.WasPressed("2")) ChooseMode(false, true);
  for (int lane = 0; lane < 4; ++lane)
    if (keys.WasPressed(LANES[lane])) PressLane(lane);
  for (int lane = 0; lane < 4; ++lane)
    if (keys.WasLifted(LANES[lane])) ReleaseLane(lane);
}

void TestCharacterController::ChooseMode(bool sing, bool miss) {
  isSingMode = sing;
  isMissMode = miss;
}

void TestCharacterController::PressLane(int lane) {
  if (!character) return;
  if (isSingMode)
    character->Sing(lane);
  else if (isMissMode)
    character->MissNote(lane);
  else
    character->SingLongStart(lane);
}

void TestCharacterController::ReleaseLane(int lane) {
  if (character && !isSingMode && !isMissMode) character->SingLongEnd(lane);
}
