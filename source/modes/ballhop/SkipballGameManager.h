#pragma once

#include "engine/scene/SceneObject.h"

class GameTheme;
class LevelGenerator;
class Player;
class Pool;
class SkipballGameController;

// Knows the parts of the scene, sets them up for a run, and says what a landing is worth.
class SkipballGameManager : public Component {
 public:
  static inline Ref<SkipballGameManager> ins;

  Ref<SkipballGameController> gameController;
  Ref<Player> player;
  Ref<LevelGenerator> levelGenerator;
  Ref<GameTheme> gameTheme;
  Ref<Pool> roundRingPool;

  void InitGame();
  void Replay();  // the same song, from its beginning
  void AddScore(float distance, glm::vec3 place);

  void OnWake() override { ins = this; }
  static void Describe(Type<SkipballGameManager>& type);
};
