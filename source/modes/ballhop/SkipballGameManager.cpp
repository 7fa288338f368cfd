#include "modes/ballhop/SkipballGameManager.h"

#include "audio/SoundManager.h"
#include "gameplay/Tally.h"
#include "modes/ballhop/CameraShake.h"
#include "modes/ballhop/GameTheme.h"
#include "modes/ballhop/LevelGenerator.h"
#include "modes/ballhop/Player.h"
#include "modes/ballhop/Pool.h"
#include "modes/ballhop/RoundRingEffect.h"
#include "modes/ballhop/SkipballMusicController.h"

static SkipballMusicController& Music() { return static_cast<SkipballMusicController&>(*MusicController::ins); }

void SkipballGameManager::OnWake() {
  ins = this;
  SoundManager::Instance();  // creates the SoundManager, which applies the saved setting for the music
}

void SkipballGameManager::InitGame() {
  Music().resetData();
  levelGenerator->Init();
  levelGenerator->SkipTo(Music().GetCurrentTimePlay());
  player->Reset();
  gameTheme->RandomTheme();
}

void SkipballGameManager::Replay() {
  Tally::ins->Reset();
  Tally::ins->onTally.Raise();
  Music().SetTimePlayMusic(Music().GetSongStart());
  InitGame();
}

void SkipballGameManager::StartGame() { Music().PlayMusic(); }

void SkipballGameManager::ShowRing(glm::vec3 place) {
  SceneObject& ring = roundRingPool->GetItem();
  ring.position = place;
  ring.Need<RoundRingEffect>().Init(*roundRingPool, gameTheme->currentGameColor);
}

void SkipballGameManager::Describe(Type<SkipballGameManager>& type) {
  type.Field("player", &SkipballGameManager::player)
      .Field("levelGenerator", &SkipballGameManager::levelGenerator)
      .Field("gameTheme", &SkipballGameManager::gameTheme)
      .Field("roundRingPool", &SkipballGameManager::roundRingPool)
      .Field("shudder", &SkipballGameManager::shudder)
      .Action("InitGame", &SkipballGameManager::InitGame)
      .Action("Replay", &SkipballGameManager::Replay)
      .Action("StartGame", &SkipballGameManager::StartGame);
}
REGISTER_TYPE(SkipballGameManager);
