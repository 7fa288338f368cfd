#pragma once

#include "engine/base/Enum.h"

// How a song is played, how hard, and where its notes go. Saved files hold the numbers, other files the names.
enum class GameMode {
  FreePlay,
  StoryMode,
  EventMode,
  Challenge,
  SkipballFreePlay,
  FreePlayShottingGame,
  CharacterTest,
  FreePlayNoteUp,
  StoryModeNoteUp,
  TwoBoppel
};

enum class Difficulty { easy, normal, hard };

enum class NoteDirection { UP_TO_DOWN, DOWN_TO_UP };

template <>
inline constexpr auto ENUM_NAMES<GameMode> =
    std::to_array<EnumName<GameMode>>({{GameMode::FreePlay, "FreePlay"},
                                       {GameMode::StoryMode, "StoryMode"},
                                       {GameMode::EventMode, "EventMode"},
                                       {GameMode::Challenge, "Challenge"},
                                       {GameMode::SkipballFreePlay, "SkipballFreePlay"},
                                       {GameMode::FreePlayShottingGame, "FreePlayShottingGame"},
                                       {GameMode::CharacterTest, "CharacterTest"},
                                       {GameMode::FreePlayNoteUp, "FreePlayNoteUp"},
                                       {GameMode::StoryModeNoteUp, "StoryModeNoteUp"},
                                       {GameMode::TwoBoppel, "TwoBoppel"}});

template <>
inline constexpr auto ENUM_NAMES<Difficulty> = std::to_array<EnumName<Difficulty>>(
    {{Difficulty::easy, "easy"}, {Difficulty::normal, "normal"}, {Difficulty::hard, "hard"}});

template <>
inline constexpr auto ENUM_NAMES<NoteDirection> = std::to_array<EnumName<NoteDirection>>(
    {{NoteDirection::UP_TO_DOWN, "UP_TO_DOWN"}, {NoteDirection::DOWN_TO_UP, "DOWN_TO_UP"}});
