#pragma once

#include <string>

#include "engine/draw/Sprite.h"
#include "state/HitRating.h"

enum class DuelResult { Draw, FirstPlayerWin, SecondPlayerWin };

// How one of the two has sung so far. Notes count in units: a short one is one, a long one more.
struct DuelPlayerStats {
  DuelPlayerStats(std::string name, std::string tag, int totalNotes, int noteCount, Ref<Sprite> icon);

  std::string Id;
  std::string Name, Tag;  // "Player 1", "P1"
  Ref<Sprite> Icon;
  int TotalNotes;  // units that there are to sing
  int NoteCount;   // notes that there are to sing

  int Miss = 0;  // taps that hit nothing
  int Hit = 0;   // units, less one for each of those; may be below 0
  int Perfect = 0, Good = 0, Cool = 0, Bad = 0;

  float NoteScore;         // what one unit is worth, so that both sides of a song weigh the same ...
  float RatingPointScore;  // ... and what a better rating adds

  void AddHit(int notes, HitRating rating);
  void AddMiss();

  int RatingPoints() const;
  float Accuracy() const;     // percent
  float PerfectRate() const;  // percent
  std::string ToString() const;
};

// What stands in place of score and health while two sing against each other. The first player is whoever sings the song's
// own character, wherever that person sits.
struct DuelMatch {
  DuelPlayerStats FirstPlayer, SecondPlayer;
  DuelResult Result = DuelResult::Draw;  // as decided

  float GetBalance() const;  // the first player's share, 0 to 1
  DuelResult DecideResult();

  static double InHundredths(float share);  // as it is shown, and as it decides
};
