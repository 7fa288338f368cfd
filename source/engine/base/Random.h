#pragma once

#include <cstdint>
#include <string>
#include <utility>
#include <vector>

// The game's only source of random numbers. With the same seed a whole run repeats exactly, on every machine.
class Random {
 public:
  explicit Random(uint64_t seed = 1) { Seed(seed); }

  void Seed(uint64_t seed);
  int Range(int least, int end);         // least <= result < end; `least` if that range is empty
  float Range(float least, float most);  // least <= result <= most
  std::string Uuid();                    // version 4: 36 characters, lower case

  template <class Item>
  void Shuffle(std::vector<Item>& items) {
    for (size_t left = items.size(); left > 1; --left)
      std::swap(items[left - 1], items[static_cast<size_t>(Range(0, static_cast<int>(left)))]);
  }
  template <class Item>
  const Item& Pick(const std::vector<Item>& items) {
    return items.at(static_cast<size_t>(Range(0, static_cast<int>(items.size()))));
  }

 private:
  uint64_t Next();

  uint64_t state;
};
