#include "state/PlayMode.h"

#include <array>

#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/SceneNames.h"
#include "tuning/GameConstants.h"

static const std::string& TestedCharacter() { return LevelController::ins->GetCurrentCharacter().characterID; }
static std::string KeyOfTestedCharacter(const std::string& songId) {
  return GameStatic::MakeKeyForCharacterTestMode(songId, TestedCharacter());
}
static std::string TestedCharacterAndSong(const std::string& songId) { return TestedCharacter() + ":" + songId; }

// In the order of GameMode
static const std::array<PlayMode, 10> MODES = {{
    // FreePlay
    {.scene = SceneNames::SCENE_GAME,
     .home = SceneNames::SCENE_LEVEL_SELECT,
     .publish = PlayMode::Publish::AFTER_AD,
     .sellsSongs = true,
     .songKey = PlayMode::Plain,
     .rising = GameMode::FreePlayNoteUp,
     .playEvent = "FreePlay:PlaySong:",
     .adEvent = "FreePlay:WatchAds:"},
    // StoryMode
    {.scene = SceneNames::SCENE_GAME, .home = SceneNames::SCENE_HOME, .isStory = true, .songKey = PlayMode::Plain},
    // EventMode
    {.scene = SceneNames::SCENE_GAME,
     .home = nullptr,
     .catalogue = PlayMode::Catalogue::EVENT,
     .publish = PlayMode::Publish::NEVER,
     .songKey = PlayMode::Plain},
    // Challenge
    {.scene = SceneNames::SCENE_GAME_CHALLENGE, .home = SceneNames::SCENE_CHALLENGE, .songKey = PlayMode::Plain},
    // SkipballFreePlay
    {.scene = SceneNames::SCENE_GAME_SKIPBALL,
     .home = SceneNames::SCENE_LEVEL_SELECT_SKIPBALL,
     .scorePrefix = GameStatic::PREFIX_SKIPBALL,
     .progression = "skipball_song_index_",
     .sellsSongs = true,
     .hasGhostTap = false,
     .songKey = GameStatic::MakeKeyForSkipballMode,
     .playEvent = "SkipballFreePlay:PlaySong:",
     .adEvent = "SkipballFreePlay:WatchAds:"},
    // FreePlayShottingGame
    {.scene = SceneNames::SCENE_GAME_SHOTTING_GAME,
     .home = SceneNames::SCENE_LEVEL_SELECT_SHOTTING_GAME,
     .scorePrefix = GameStatic::PREFIX_SHOTTING_GAME,
     .lineY = GameConstants::SHOOTING_TAP_LINE_Y,
     .progression = "shooting_song_index_",
     .sellsSongs = true,
     .hasGhostTap = false,
     .songKey = GameStatic::MakeKeyForShottingGameMode,
     .playEvent = "ShootingGameFreePlay:PlaySong:",
     .adEvent = "ShottingGameFreePlay:WatchAds:"},
    // CharacterTest
    {.scene = SceneNames::SCENE_GAME_CHARACTER_TEST,
     .home = SceneNames::SCENE_LEVEL_SELECT_CHARACTER_TEST,
     .scorePrefix = GameStatic::PREFIX_CHARACTER_TEST,
     .catalogue = PlayMode::Catalogue::CHARACTER_TEST,
     .chartFolder = "LevelCharacterTest/",
     .publish = PlayMode::Publish::NEVER,
     .goesOn = false,
     .songKey = KeyOfTestedCharacter,
     .playEvent = "CharacterTestFreePlay:PlaySong:",
     .adEvent = "CharacterTest:WatchAds:",
     .adSubject = TestedCharacterAndSong},
    // FreePlayNoteUp
    {.scene = SceneNames::SCENE_GAME_NOTE_UP,
     .home = SceneNames::SCENE_LEVEL_SELECT,
     .isNoteUpOnly = true,
     .publish = PlayMode::Publish::AFTER_AD,
     .progression = "noteup_song_index_",
     .sellsSongs = true,
     .songKey = PlayMode::Plain,
     .playEvent = "FreePlay:PlaySong:",
     .adEvent = "FreePlay:WatchAds:"},
    // StoryModeNoteUp
    {.scene = SceneNames::SCENE_GAME_NOTE_UP,
     .home = SceneNames::SCENE_HOME,
     .scorePrefix = GameStatic::PREFIX_NOTE_UP,
     .isStory = true,
     .isNoteUpOnly = true,
     .progression = "noteup_song_index_",
     .songKey = PlayMode::Plain},
    // TwoBoppel
    {.scene = SceneNames::SCENE_GAME_TWO_BOPPEL,
     .home = SceneNames::SCENE_LEVEL_SELECT_TWO_BOPPEL,
     .stage = "raft",
     .boxSpeed = GameConstants::DUEL_BASE_BOX_SPEED,
     .upperLineY = GameConstants::DUEL_LINE_Y,
     .leastFocusTime = GameConstants::DUEL_MIN_TIME_CHANGE_FOCUS,
     .leastFocusDistance = GameConstants::DUEL_MIN_DISTANCE_CHANGE_FOCUS,
     .progression = "2boppel_song_index_",
     .songKey = GameStatic::MakeKeyForTwoBoppelMode,
     .playEvent = "TwoBoppelFreePlay:PlaySong:",
     .adEvent = "TwoBoppelFreePlay:WatchAds:"},
}};

const PlayMode& PlayMode::Of(GameMode mode) { return MODES.at(static_cast<size_t>(mode)); }

std::string PlayMode::ProgressionName() {
  return Of(LevelController::ins->gameMode).progression + std::to_string(LevelController::ins->currentSongId);
}
