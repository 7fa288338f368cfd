#include "modes/duel/DuelMatch.h"

#include "TestGame.h"

namespace {

class DuelMatchTest : public TestGame {
 protected:
  static DuelMatch Match(int unitsA, int notesA, int unitsB, int notesB) {
    return {DuelPlayerStats("Player 1", "P1", unitsA, notesA, nullptr),
            DuelPlayerStats("Player 2", "P2", unitsB, notesB, nullptr)};
  }
  static void Sing(DuelPlayerStats& player, int notes, HitRating rating) {
    for (int i = 0; i < notes; ++i) player.AddHit(1, rating);
  }
};

TEST_F(DuelMatchTest, BalanceFavoursPlayerWhoSingsMoreNotesBetter) {
  const struct {
    int units[2], notes[2], hits[2];
    HitRating ratings[2];
    int misses;  // the first player's
    float balance;
    DuelResult result;
  } CASES[] = {{{100, 50}, {80, 50}, {0, 0}, {}, 0, 0.5f, DuelResult::Draw},
               {{100, 50}, {80, 50}, {10, 5}, {HitRating::PERFECT, HitRating::GOOD}, 0, 0.53f, DuelResult::FirstPlayerWin},
               {{100, 100}, {100, 100}, {0, 0}, {}, 1, 0.48f, DuelResult::SecondPlayerWin},
               {{100, 100}, {100, 100}, {1, 0}, {HitRating::PERFECT}, 0, 0.53f, DuelResult::FirstPlayerWin},
               {{100, 100}, {100, 100}, {0, 40}, {{}, HitRating::PERFECT}, 0, 0, DuelResult::SecondPlayerWin},
               // The second player is slightly ahead, but the balance of 0.495 is rounded to 0.5.
               {{400, 400}, {400, 400}, {0, 1}, {{}, HitRating::BAD}, 0, 0.5f, DuelResult::Draw},
               {{80, 50}, {80, 50}, {80, 50}, {HitRating::PERFECT, HitRating::PERFECT}, 0, 0.5f, DuelResult::Draw},
               {{100, 0}, {100, 0}, {50, 0}, {HitRating::PERFECT}, 3, 0.5f, DuelResult::Draw}};
  for (const auto& [units, notes, hits, ratings, misses, balance, result] : CASES) {
    DuelMatch match = Match(units[0], notes[0], units[1], notes[1]);
    Sing(match.FirstPlayer, hits[0], ratings[0]);
    Sing(match.SecondPlayer, hits[1], ratings[1]);
    for (int i = 0; i < misses; ++i) match.FirstPlayer.AddMiss();
    EXPECT_FLOAT_EQ(match.GetBalance(), balance) << hits[0] << " " << hits[1];
    EXPECT_EQ(match.DecideResult(), result) << hits[0] << " " << hits[1];
  }
}

TEST_F(DuelMatchTest, RatesStayBetween0And100Percent) {
  DuelPlayerStats player("Player 1", "P1", 14, 10, nullptr);
  player.AddMiss();
  EXPECT_EQ(player.Accuracy(), 0);
  player.AddHit(5, HitRating::PERFECT);  // a long note of 5 units
  Sing(player, 9, HitRating::PERFECT);
  EXPECT_FLOAT_EQ(player.Accuracy(), 1300 / 14.0f);
  EXPECT_EQ(player.PerfectRate(), 100);
  Sing(player, 9, HitRating::BAD);
  EXPECT_EQ(player.Accuracy(), 100);
  EXPECT_EQ(player.ToString(), "miss: 1, hit: 22, perfect: 10, total notes: 14, note score: 14.285714");
  EXPECT_EQ(DuelPlayerStats("", "", 0, 0, nullptr).Accuracy(), 0);
}

}  // namespace
