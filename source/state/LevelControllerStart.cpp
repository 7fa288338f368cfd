// Part of LevelController: start-up, characters, and preloading a stage.
#include "core/StringUtils.h"
#include "engine/Engine.h"
#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/PlayerStats.h"
#include "tuning/FeatureToggle.h"
#include "tuning/GameConstants.h"
#include "tuning/RemoteConfig.h"

void LevelController::OnWake() {
  if (ins && ins != this) {
    if (eventSongData) ins->eventSongData = eventSongData;
    Object().Destroy();
    return;
  }
  ins = this;
  Object().KeepAcrossScenes();
  PlayerStats::OnLaunch();
  characterConfig = engine->resources.Load<CharacterConfig>("CharacterConfig");
  songDataCharacterTest = engine->resources.Load<SongData>("SongDataCharacterTest");
  PrepareListSong();
  ApplyDefaultDifficulty();
  if (RemoteConfig::ins) RemoteConfig::ins->onRemoteConfigLoad.Add(this, &LevelController::ApplyRemoteConfig);
}

void LevelController::ApplyDefaultDifficulty() {
  gameDifficultMode = chosenDifficulty = static_cast<Difficulty>(GameConstants::DEFAULT_DIFFICULTY);
}

// Unlocks the default characters, and the first song of each. Called whenever the character screen opens. Doesn't use
// UnlockSong, because that would raise the price of the locked songs.
void LevelController::UnlockCharacterDefault() {
  if (!GameStatic::ins) return;
  for (const std::string& id : StringUtils::Split(GameConstants::DEFAULT_UNLOCKED_CHARACTERS, ',')) {
    const CharacterData* character = characterConfig->Find(id);
    if (!character) continue;
    if (!PlayerStats::IsCharacterUnlocked(id)) PlayerStats::SetCharacterUnlocked(id, 1);
    if (character->songIds.empty()) continue;
    GameStatic::setSongStatus(GameStatic::MakeKeyForCharacterTestMode(character->songIds.front(), id), 1);
  }
}

const CharacterData& LevelController::GetCurrentCharacter() const {
  return characterConfig->characterData.at(static_cast<size_t>(currentCharacterIndex));
}

bool LevelController::HasLuckyStarBoostItem() const {
  return RemoteConfig::GetRemoteInt(std::string(EnumDescription(FeatureToggle::LUCKY_STAR_BOOST_ITEM)), 0) > 0;
}

void LevelController::LoadMapData(std::function<void(bool)> done) {
  const Songs songs = GetWeekSong(currentWeek);
  const bool isReady = !songs.empty() && mapPreload && mapPreloadId == songs.front()->id;
  if (songs.empty() || isReady) {
    if (done) done(isReady);
    return;
  }
  mapPreloadRoutine.Stop();
  EndPreload(false);  // tells the previous caller of LoadMapData that its stage won't be loaded
  preloadDone = std::move(done);
  mapPreloadRoutine = Run(Preload(songs.front()));
}

Routine LevelController::Preload(SongPtr song) {
  co_await Seconds(1);
  SceneObject* stage = nullptr;
  if (song->isIncludeInBuild) stage = co_await LoadLater<SceneObject>("maps/" + song->id);
  mapPreload = stage;
  if (stage) mapPreloadId = song->id;
  EndPreload(stage != nullptr);
}

void LevelController::EndPreload(bool isReady) {
  if (!isReady) ForgetMapData();
  if (const auto done = std::exchange(preloadDone, {})) done(isReady);
}

void LevelController::ForgetMapData() {
  mapPreload = nullptr;
  mapPreloadId.clear();
}

void LevelController::Describe(Type<LevelController>& type) {
  type.Field("songData", &LevelController::songData)
      .Field("eventSongData", &LevelController::eventSongData)
      .Field("gameMode", &LevelController::gameMode);
}
REGISTER_TYPE(LevelController);
