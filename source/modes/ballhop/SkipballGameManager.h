#pragma once

#include "engine/scene/SceneObject.h"

class CameraShake;
class GameTheme;
class LevelGenerator;
class Player;
class Pool;

// Knows the parts of the scene, and sets them up for a run.
class SkipballGameManager : public Component {
 public:
  static inline Ref<SkipballGameManager> ins;

  Ref<Player> player;
  Ref<LevelGenerator> levelGenerator;
  Ref<GameTheme> gameTheme;
  Ref<Pool> roundRingPool;
  Ref<CameraShake> shudder;  // of the ball, when it misses

  void InitGame();
  void Replay();     // the same song, from its beginning
  void StartGame();  // the music, which takes the ball along
  void ShowRing(glm::vec3 place);

  void OnWake() override;
  static void Describe(Type<SkipballGameManager>& type);
};
