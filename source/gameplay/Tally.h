#pragma once

#include "engine/scene/Component.h"
#include "state/HitRating.h"

class PlayResult;

// Counts the score, combo, hits and misses of the running song.
class Tally : public Component {
 public:
  static inline Ref<Tally> ins;  // the tally of the running song

  int score = 0;
  int combo = 0;  // hits since the last miss
  int perfectCount = 0, goodCount = 0, coolCount = 0, badCount = 0, missCount = 0;
  int playerNoteCount = 0;  // the player's notes that have left the board, hit or missed

  Event<> onTally;  // raised after each change of the score, each rated hit and each miss

  void Reset();
  void SetScore(int newScore);
  void Hit(HitRating rating);
  void Miss();

  float GetAccuracy() const;        // percent, two decimals
  float GetPerfectPercent() const;  // PERFECT hits in percent of the player's notes, two decimals
  int GetTopPercent() const;        // estimated rank; 5: the player is among the best 5% of all players
  void WriteTo(PlayResult& result) const;

  void OnWake() override { ins = this; }
  static void Describe(Type<Tally>&) {}
};
