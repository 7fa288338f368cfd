#include "gameplay/Tally.h"

#include <algorithm>

#include "state/PlayResult.h"

REGISTER_TYPE(Tally);

void Tally::Reset() {
  score = combo = playerNoteCount = 0;
  perfectCount = goodCount = coolCount = badCount = missCount = 0;
}

void Tally::SetScore(int newScore) {
  score = newScore;
  onTally.Raise();
}

void Tally::Hit(HitRating rating) {
  int* const counts[] = {&perfectCount, &goodCount, &coolCount, &badCount};
  ++*counts[static_cast<int>(rating)];
  ++combo;
  onTally.Raise();
}

void Tally::Miss() {
  ++missCount;
  combo = 0;
  onTally.Raise();
}

static float PercentOf(float part, int whole) {
  return static_cast<float>(static_cast<int>(part / static_cast<float>(whole) * 10000)) / 100;
}

float Tally::GetAccuracy() const {
  const int total = perfectCount + goodCount + coolCount + badCount + missCount;
  if (total == 0) return 100;
  const auto count = [](int hits) { return static_cast<float>(hits); };
  return PercentOf(count(perfectCount) + 0.75f * count(goodCount) + 0.5f * count(coolCount) + 0.25f * count(badCount),
                   total);
}

// Returns at most 100. The limit is needed because perfectCount counts a note when it is hit, but playerNoteCount only when
// it has left the board. So at the end of a song, there can be more perfect hits than counted notes.
float Tally::GetPerfectPercent() const {
  if (playerNoteCount == 0) return 0;
  return std::min(PercentOf(static_cast<float>(perfectCount), playerNoteCount), 100.0f);
}

int Tally::GetTopPercent() const {
  return std::clamp(static_cast<int>(200 - 2 * GetAccuracy() - 0.5f * GetPerfectPercent()), 1, 99);
}

void Tally::WriteTo(PlayResult& result) const {
  result.Score = score;
  result.PerfectCount = perfectCount;
  result.GoodCount = goodCount;
  result.CoolCount = coolCount;
  result.MissCount = missCount;
  result.Accuracy = GetAccuracy();
  result.Rating = GetTopPercent();
}
