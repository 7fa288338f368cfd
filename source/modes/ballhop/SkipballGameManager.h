#pragma once

#include "engine/scene/SceneObject.h"

class CameraShake;
class GameTheme;
class LevelGenerator;
class Player;
class Pool;

// Gives access to the main objects of the ball-hopping scene, and prepares them for a song.
class SkipballGameManager : public Component {
 public:
  static inline Ref<SkipballGameManager> ins;

  Ref<Player> player;
  Ref<LevelGenerator> levelGenerator;
  Ref<GameTheme> gameTheme;
  Ref<Pool> roundRingPool;
  Ref<CameraShake> shudder;  // shakes the ball when it misses a platform

  void InitGame();
  void Replay();     // restarts the song
  void StartGame();  // starts the music, which moves the ball
  void ShowRing(glm::vec3 place);

  void OnWake() override;
  static void Describe(Type<SkipballGameManager>& type);
};
