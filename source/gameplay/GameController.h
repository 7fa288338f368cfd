#pragma once

#include "engine/scene/Component.h"

class MapData;
class MusicController;
namespace Zarbo {
class NoteEventItem;
}

// The one that runs a song. What stands here is what the rest of the game asks of it; each mode has a controller of its own.
class GameController : public Component {
 public:
  static constexpr StartRank START_RANK = StartRank::CONTROLLER;

  static inline Ref<GameController> THIS;  // nothing outside a game scene

  Ref<MusicController> musicController;
  Ref<MapData> mapData;
  float boxSpeed = 0;  // of the notes: world units a second

  virtual float GetCurrentTimePlay() const = 0;                  // seconds of the song
  virtual void HandleEvent(Zarbo::NoteEventItem& listener) = 0;  // a chart event found a listener: do what it says
  virtual void ReloadScene() = 0;

  // What the song clock tells it
  virtual void startGame(int) {}      // 1: the music has been loaded, the count-in may begin
  virtual void SkipTime(float) {}     // seconds, from the present song time on
  virtual void OnLoadMusicError() {}  // there will be no music
};
