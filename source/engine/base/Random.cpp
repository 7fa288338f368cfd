#include "engine/base/Random.h"

#include <fmt/format.h>

void Random::Seed(uint64_t seed) { state = seed; }

// SplitMix64: tiny, good enough for a game, and the same on every machine, unlike the standard library's distributions.
uint64_t Random::Next() {
  uint64_t mixed = state += 0x9e3779b97f4a7c15;
  mixed = (mixed ^ (mixed >> 30)) * 0xbf58476d1ce4e5b9;
  mixed = (mixed ^ (mixed >> 27)) * 0x94d049bb133111eb;
  return mixed ^ (mixed >> 31);
}

int Random::Range(int least, int end) {
  if (end <= least) return least;
  const auto span = static_cast<uint64_t>(static_cast<int64_t>(end) - least);
  return static_cast<int>(least + static_cast<int64_t>((Next() >> 32) * span >> 32));
}

float Random::Range(float least, float most) {
  const double part = static_cast<double>(Next() >> 40) / static_cast<double>((1 << 24) - 1);
  return static_cast<float>(least + (static_cast<double>(most) - least) * part);
}

std::string Random::Uuid() {
  const uint64_t high = (Next() & ~0xf000ull) | 0x4000;
  const uint64_t low = (Next() & ~(3ull << 62)) | (1ull << 63);
  return fmt::format("{:08x}-{:04x}-{:04x}-{:04x}-{:012x}", high >> 32, high >> 16 & 0xffff, high & 0xffff, low >> 48,
                     low & 0xffffffffffff);
}
