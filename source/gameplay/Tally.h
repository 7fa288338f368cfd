#pragma once

#include "engine/scene/Component.h"
#include "state/HitRating.h"

class PlayResult;

// How the play of one song goes so far. Every point, hit and miss is counted here, and nowhere else; records of the play
// are written from this.
class Tally : public Component {
 public:
  static inline Ref<Tally> ins;  // that of the running song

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

  void OnWake() override { ins = this; }
  static void Describe(Type<Tally>&) {}
};
