#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "state/HitRating.h"

enum class DuelResult { Draw, FirstPlayerWin, SecondPlayerWin };

// How well one of the two players has sung so far. In TotalNotes and Hit, a long note counts as several short ones.
struct DuelPlayerStats {
  DuelPlayerStats(std::string name, std::string tag, int totalNotes, int noteCount, Ref<Sprite> icon);

  std::string Id;
  std::string Name, Tag;  // "Player 1", "P1"
  Ref<Sprite> Icon;
  int TotalNotes;  // the player's notes in the song; a long note counts as several
  int NoteCount;   // the player's notes in the song; a long note counts as one

  int Miss = 0;  // taps that hit nothing
  int Hit = 0;   // notes that were hit (a long note counts as several), minus Miss; may be below 0
  int Perfect = 0, Good = 0, Cool = 0, Bad = 0;

  float NoteScore;         // score for a short note; all notes of one player add up to DUEL_NOTE_SCORE_TOTAL
  float RatingPointScore;  // score for a rating point; a PERFECT hit earns 3 rating points, GOOD 2, COOL 1

  void AddHit(int notes, HitRating rating);
  void AddMiss();

  int RatingPoints() const;
  float Accuracy() const;     // percent
  float PerfectRate() const;  // percent
  std::string ToString() const;
};

// The score of a duel, which replaces the usual score and health. The first player sings the notes that a single player
// sings in other modes, and the second player sings the opponent's. Either of them may sit at the bottom of the screen.
struct DuelMatch {
  DuelPlayerStats FirstPlayer, SecondPlayer;
  DuelResult Result = DuelResult::Draw;  // set by DecideResult

  float GetBalance() const;  // how far the first player is ahead: 0 to 1, 0.5 for a tie
  DuelResult DecideResult();

  static double RoundToHundredths(float share);  // rounds a player's share of the points, from 0 to 1
};
