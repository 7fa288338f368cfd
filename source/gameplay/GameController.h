#pragma once

#include "engine/scene/Component.h"

class MusicController;
class NoteEventItem;

// The one that runs a song. What stands here is what the rest of the game asks of it; each mode has a controller of its own.
class GameController : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  static inline Ref<GameController> THIS;  // nothing outside a game scene

  Ref<MusicController> musicController;

  virtual void HandleEvent(NoteEventItem& listener) = 0;  // a chart event found a listener: do what it says
  virtual void ReloadScene() = 0;
};
