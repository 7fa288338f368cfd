#pragma once

#include "engine/base/Enum.h"

// Don't reorder the values of GameMode, Difficulty and NoteDirection: PlayMode.cpp lists its modes in the order of
// GameMode, a remote value sets the default difficulty as a number, and the player's note direction is saved as a number.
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
inline constexpr EnumName<GameMode> ENUM_NAMES<GameMode>[] = {{GameMode::FreePlay, "FreePlay"},
                                                              {GameMode::StoryMode, "StoryMode"},
                                                              {GameMode::EventMode, "EventMode"},
                                                              {GameMode::Challenge, "Challenge"},
                                                              {GameMode::SkipballFreePlay, "SkipballFreePlay"},
                                                              {GameMode::FreePlayShottingGame, "FreePlayShottingGame"},
                                                              {GameMode::CharacterTest, "CharacterTest"},
                                                              {GameMode::FreePlayNoteUp, "FreePlayNoteUp"},
                                                              {GameMode::StoryModeNoteUp, "StoryModeNoteUp"},
                                                              {GameMode::TwoBoppel, "TwoBoppel"}};

template <>
inline constexpr EnumName<Difficulty> ENUM_NAMES<Difficulty>[] = {
    {Difficulty::easy, "easy"}, {Difficulty::normal, "normal"}, {Difficulty::hard, "hard"}};

template <>
inline constexpr EnumName<NoteDirection> ENUM_NAMES<NoteDirection>[] = {{NoteDirection::UP_TO_DOWN, "UP_TO_DOWN"},
                                                                        {NoteDirection::DOWN_TO_UP, "DOWN_TO_UP"}};
