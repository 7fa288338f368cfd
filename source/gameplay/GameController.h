#pragma once

#include "engine/scene/Component.h"

namespace Zarbo {
class NoteEventItem;
}

// The one that runs a song. What stands here is what the rest of the game asks of it; each mode has a controller of its own.
class GameController : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  static inline Ref<GameController> THIS;  // nothing outside a game scene

  virtual float GetCurrentTimePlay() const = 0;                  // seconds of the song
  virtual void HandleEvent(Zarbo::NoteEventItem& listener) = 0;  // a chart event found a listener: do what it says
  virtual void ReloadScene() = 0;
};
