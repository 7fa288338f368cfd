#pragma once

#include "GameFixture.h"
#include "gameplay/GameController.h"

// For tests that call the GameController directly.
class ControllerFixture : public GameFixture {
 protected:
  using GameFixture::GameFixture;
  using State = GameController::GameState;

  static GameController& Game() { return *GameController::THIS; }
};
