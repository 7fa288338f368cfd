#pragma once

// Names of scenes, for code that loads them. The scenes of events are not listed: an event's scene is named after the
// event's id.
struct SceneNames {
  static constexpr const char* SCENE_HOME = "Home";
  static constexpr const char* SCENE_MODE_SELECT = "ModeSelect2";
  static constexpr const char* SCENE_LEVEL_SELECT = "LevelSelect2";
  static constexpr const char* SCENE_LEVEL_SELECT_TWO_BOPPEL = "LevelSelectTwoBoppel";
  static constexpr const char* SCENE_GAME = "Game";
  static constexpr const char* SCENE_GAME_NOTE_UP = "GameDownToUp";
  static constexpr const char* SCENE_GAME_TWO_BOPPEL = "GameTwoBoppel";
  static constexpr const char* SCENE_GAME_CHALLENGE = "GameChallenge";
  static constexpr const char* SCENE_GAME_SKIPBALL = "SkipballGame";
  static constexpr const char* SCENE_LEVEL_SELECT_SKIPBALL = "LevelSelectSkipball";
  static constexpr const char* SCENE_LEVEL_SELECT_SHOTTING_GAME = "LevelSelectShottingGame";
  static constexpr const char* SCENE_GAME_SHOTTING_GAME = "ShottingGame";
  static constexpr const char* SCENE_CHALLENGE = "Challenge";
  static constexpr const char* SCENE_LEVEL_SELECT_CHARACTER_TEST = "CharacterSelect";
  static constexpr const char* SCENE_GAME_CHARACTER_TEST = "GameCharTestSimulator";
};
