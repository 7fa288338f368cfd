#include "modes/duel/DuelMatch.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>

#include "engine/Engine.h"
#include "engine/base/Numbers.h"
#include "tuning/GameConstants.h"

static constexpr int POINTS_PERFECT = 3, POINTS_GOOD = 2, POINTS_COOL = 1;  // rating points for a hit
// Precise hits earn rating points. For each point, the player's score grows by this fraction of an average note's score.
static constexpr float RATING_PART = 0.25f;

// Returns the points for each of a player's notes; 0 for a player without notes.
static float Worth(int notes) { return notes > 0 ? GameConstants::DUEL_NOTE_SCORE_TOTAL / static_cast<float>(notes) : 0; }

static float Percent(int part, int whole) {
  return whole > 0 ? std::clamp(static_cast<float>(part) / static_cast<float>(whole), 0.0f, 1.0f) * 100 : 0;
}

// --- one player ------------------------------------------------------------------------------------------------------

DuelPlayerStats::DuelPlayerStats(std::string name, std::string tag, int totalNotes, int noteCount, Ref<Sprite> icon)
    : Id(engine->random.Uuid()),
      Name(std::move(name)),
      Tag(std::move(tag)),
      Icon(icon),
      TotalNotes(totalNotes),
      NoteCount(noteCount),
      NoteScore(Worth(totalNotes)),
      RatingPointScore(Worth(noteCount) * RATING_PART) {}

void DuelPlayerStats::AddHit(int notes, HitRating rating) {
  Hit += notes;
  switch (rating) {
    case HitRating::PERFECT:
      ++Perfect;
      break;
    case HitRating::GOOD:
      ++Good;
      break;
    case HitRating::COOL:
      ++Cool;
      break;
    case HitRating::BAD:
      ++Bad;
      break;
  }
}

void DuelPlayerStats::AddMiss() {
  ++Miss;
  --Hit;
}

int DuelPlayerStats::RatingPoints() const { return Perfect * POINTS_PERFECT + Good * POINTS_GOOD + Cool * POINTS_COOL; }
float DuelPlayerStats::Accuracy() const { return Percent(Hit, TotalNotes); }
float DuelPlayerStats::PerfectRate() const { return Percent(Perfect, NoteCount); }

std::string DuelPlayerStats::ToString() const {
  return fmt::format("miss: {}, hit: {}, perfect: {}, total notes: {}, note score: {}", Miss, Hit, Perfect, TotalNotes,
                     NumberToText(NoteScore));
}

// --- both ------------------------------------------------------------------------------------------------------------

double DuelMatch::RoundToHundredths(float share) { return std::nearbyint(static_cast<double>(share) * 100) / 100; }

float DuelMatch::GetBalance() const {
  const DuelPlayerStats &a = FirstPlayer, &b = SecondPlayer;
  if (a.TotalNotes == 0 || b.TotalNotes == 0) return 0.5f;
  const float lead = a.NoteScore * static_cast<float>(a.Hit) - b.NoteScore * static_cast<float>(b.Hit);
  const float bonusA = a.RatingPointScore * static_cast<float>(a.RatingPoints());
  const float bonusB = b.RatingPointScore * static_cast<float>(b.RatingPoints());
  constexpr float BASE = GameConstants::DUEL_BALANCE_BASE;
  const float share = (BASE + lead + bonusA) / (2 * BASE + bonusA + bonusB);
  return static_cast<float>(RoundToHundredths(std::clamp(share, 0.0f, 1.0f)));
}

DuelResult DuelMatch::DecideResult() {
  const float balance = GetBalance();
  return Result = balance == 0.5f  ? DuelResult::Draw
                  : balance < 0.5f ? DuelResult::SecondPlayerWin
                                   : DuelResult::FirstPlayerWin;
}
