#include "state/PlayMode.h"

#include <algorithm>

#include "state/GameStatic.h"
#include "state/LevelController.h"
#include "state/SceneNames.h"
#include "tuning/GameConstants.h"

static const std::string& TestedCharacter() { return LevelController::ins->GetCurrentCharacter().characterID; }
static std::string KeyOfTestedCharacter(const std::string& songId) {
  return GameStatic::MakeKeyForCharacterTestMode(songId, TestedCharacter());
}
static std::string TestedCharacterAndSong(const std::string& songId) { return TestedCharacter() + ":" + songId; }

// One entry for each GameMode, in the same order
static const PlayMode MODES[] = {
    // GameMode::FreePlay
    {.scene = SceneNames::SCENE_GAME,
     .home = SceneNames::SCENE_LEVEL_SELECT,
     .winReport = PlayMode::WinReport::AFTER_AD,
     .sellsSongs = true,
     .risingMode = GameMode::FreePlayNoteUp,
     .playEvent = "FreePlay:PlaySong:",
     .adEvent = "FreePlay:WatchAds:"},
    // GameMode::StoryMode
    {.scene = SceneNames::SCENE_GAME,
     .home = SceneNames::SCENE_HOME,
     .isStory = true,
     .countsAs = PlayResultGameMode::StoryMode},
    // GameMode::EventMode
    {.scene = SceneNames::SCENE_GAME,
     .home = nullptr,
     .catalogue = PlayMode::Catalogue::EVENT,
     .setsDifficulty = true,
     .winReport = PlayMode::WinReport::NEVER,
     .countsAs = PlayResultGameMode::EventMode},
    // GameMode::Challenge
    {.scene = SceneNames::SCENE_GAME_CHALLENGE,
     .home = SceneNames::SCENE_CHALLENGE,
     .unlockWeek = GameConstants::CHALLENGE_MODE_UNLOCK_WEEK,
     .lockedText = "Hard mode with multi target, dare you to play.",
     .setsDifficulty = true,
     .countsAs = PlayResultGameMode::Challenge},
    // GameMode::SkipballFreePlay
    {.scene = SceneNames::SCENE_GAME_SKIPBALL,
     .home = SceneNames::SCENE_LEVEL_SELECT_SKIPBALL,
     .scorePrefix = GameStatic::PREFIX_SKIPBALL,
     .unlockWeek = GameConstants::SKIPBALL_MODE_UNLOCK_WEEK,
     .lockedText = "Hop the ball follow the music.",
     .countsAs = PlayResultGameMode::SkipballFreePlay,
     .progression = "skipball_song_index_",
     .sellsSongs = true,
     .hasGhostTap = false,
     .songKey = GameStatic::MakeKeyForSkipballMode,
     .playEvent = "SkipballFreePlay:PlaySong:",
     .adEvent = "SkipballFreePlay:WatchAds:"},
    // GameMode::FreePlayShottingGame
    {.scene = SceneNames::SCENE_GAME_SHOTTING_GAME,
     .home = SceneNames::SCENE_LEVEL_SELECT_SHOTTING_GAME,
     .scorePrefix = GameStatic::PREFIX_SHOTTING_GAME,
     .unlockWeek = GameConstants::SHOOTING_MODE_UNLOCK_WEEK,
     .lockedText = "Hold and drag the Gun follow the rhythm (music)",
     .lineY = GameConstants::SHOOTING_TAP_LINE_Y,
     .countsAs = PlayResultGameMode::FreePlayShottingGame,
     .progression = "shooting_song_index_",
     .sellsSongs = true,
     .hasGhostTap = false,
     .playEvent = "ShootingGameFreePlay:PlaySong:",
     .adEvent = "ShottingGameFreePlay:WatchAds:"},
    // GameMode::CharacterTest
    {.scene = SceneNames::SCENE_GAME_CHARACTER_TEST,
     .home = SceneNames::SCENE_LEVEL_SELECT_CHARACTER_TEST,
     .scorePrefix = GameStatic::PREFIX_CHARACTER_TEST,
     .unlockWeek = GameConstants::CHARACTER_TEST_MODE_UNLOCK_WEEK,
     .lockedText = "Play test your character",
     .catalogue = PlayMode::Catalogue::CHARACTER_TEST,
     .chartFolder = "LevelCharacterTest/",
     .winReport = PlayMode::WinReport::NEVER,
     .hasNextSong = false,
     .songKey = KeyOfTestedCharacter,
     .playEvent = "CharacterTestFreePlay:PlaySong:",
     .adEvent = "CharacterTest:WatchAds:",
     .adSubject = TestedCharacterAndSong},
    // GameMode::FreePlayNoteUp
    {.scene = SceneNames::SCENE_GAME_NOTE_UP,
     .home = SceneNames::SCENE_HOME,
     .hasOnlyNoteUpSongs = true,
     .winReport = PlayMode::WinReport::AFTER_AD,
     .progression = "noteup_song_index_",
     .sellsSongs = true,
     .playEvent = "FreePlay:PlaySong:",
     .adEvent = "FreePlay:WatchAds:"},
    // GameMode::StoryModeNoteUp
    {.scene = SceneNames::SCENE_GAME_NOTE_UP,
     .home = SceneNames::SCENE_HOME,
     .scorePrefix = GameStatic::PREFIX_NOTE_UP,
     .unlockWeek = GameConstants::NOTE_UP_MODE_UNLOCK_WEEK,
     .lockedText = "Music note will move from bottom to top.",
     .isStory = true,
     .hasOnlyNoteUpSongs = true,
     .progression = "noteup_song_index_",
     .songKey = PlayMode::SameId},
    // GameMode::TwoBoppel
    {.scene = SceneNames::SCENE_GAME_TWO_BOPPEL,
     .home = SceneNames::SCENE_LEVEL_SELECT_TWO_BOPPEL,
     .stage = "raft",
     .unlockWeek = GameConstants::TWO_BOPPEL_MODE_UNLOCK_WEEK,
     .lockedText = "2 Player vs offline in single screen.",
     .boxSpeed = GameConstants::DUEL_BASE_BOX_SPEED,
     .upperLineY = GameConstants::DUEL_LINE_Y,
     .leastFocusTime = GameConstants::DUEL_MIN_TIME_CHANGE_FOCUS,
     .leastFocusDistance = GameConstants::DUEL_MIN_DISTANCE_CHANGE_FOCUS,
     .progression = "2boppel_song_index_",
     .songKey = GameStatic::MakeKeyForTwoBoppelMode,
     .playEvent = "TwoBoppelFreePlay:PlaySong:",
     .adEvent = "TwoBoppelFreePlay:WatchAds:"},
};
static_assert(std::size(MODES) == std::size(ENUM_NAMES<GameMode>), "each GameMode needs an entry in MODES, and a name");

const PlayMode& PlayMode::Of(GameMode mode) { return MODES[static_cast<size_t>(mode)]; }

bool PlayMode::IsPlayedIn(std::string_view scene) {
  return std::ranges::find(MODES, scene, &PlayMode::scene) != std::end(MODES);
}

std::string PlayMode::ProgressionName() {
  return Of(LevelController::ins->gameMode).progression + std::to_string(LevelController::ins->currentSongId);
}
