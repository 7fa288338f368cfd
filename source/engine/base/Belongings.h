#pragma once

#include <cstdint>
#include <unordered_map>
#include <utility>
#include <vector>

// What belongs to whom, found without a look at what belongs to all others. An owner is known by its slot, which another one
// may have after it: whoever asks must see for themselves whose an item is.
template <class Item>
class Belongings {
 public:
  using Items = std::vector<Item>;

  const Items& Of(uint32_t owner) const {
    static const Items nothing;
    const auto found = items.find(owner);
    return found == items.end() ? nothing : found->second;
  }
  void Add(uint32_t owner, Item item) { items[owner].push_back(std::move(item)); }
  void Remove(uint32_t owner, const Item& item) {
    const auto found = items.find(owner);
    if (found == items.end()) return;
    std::erase(found->second, item);
    if (found->second.empty()) items.erase(found);
  }

 private:
  std::unordered_map<uint32_t, Items> items;
};
