#pragma once

#include "engine/base/Event.h"
#include "state/HitRating.h"

class PlayResult;

// How the play of one song goes so far. Every point, hit and miss is counted here, and nowhere else; records of the play
// are written from this.
class Tally {
 public:
  int score = 0;
  int combo = 0;  // hits without a miss
  int perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0, missCount = 0;
  int playerNoteCount = 0;  // of the player's notes, those that have left

  Event<> onTally;  // once for each change of the score, each rated hit and each miss

  void Reset();
  void SetScore(int newScore);
  void Hit(HitRating rating);
  void Miss();

  float GetAccuracy() const;        // percent, two decimals
  float GetPerfectPercent() const;  // the same
  int GetTopPercent() const;        // among the best so many of a hundred players
  void WriteTo(PlayResult& result) const;
};
