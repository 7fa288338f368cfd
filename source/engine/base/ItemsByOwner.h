#pragma once

#include <cstdint>
#include <unordered_map>
#include <utility>
#include <vector>

// Groups items by their owner, so that an owner's items are found without a search through all of them. The key is the
// owner's slot (Referable::Slot). Slots are reused, so callers must check that an item doesn't belong to an earlier owner of
// the slot.
template <class Item>
class ItemsByOwner {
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
