#pragma once

#include "GameFixture.h"
#include "gameplay/GameController.h"

// For tests of what the controller itself is asked to do.
class ControllerFixture : public GameFixture {
 protected:
  using GameFixture::GameFixture;
  using State = GameController::GameState;

  static GameController& Game() { return *GameController::THIS; }
};
