#include "engine/base/Ref.h"

#include <vector>

uint32_t* Referable::generations = nullptr;

namespace {

// The table is never destroyed, because static Referables still need it when the program ends.
std::vector<uint32_t>& Generations() {
  static auto* table = new std::vector<uint32_t>;
  return *table;
}

std::vector<uint32_t>& FreeSlots() {
  static auto* slots = new std::vector<uint32_t>;
  return *slots;
}

}  // namespace

// tests/README.md says how to find the line that has thrown this.
MissingObject::MissingObject(std::string_view type) : std::runtime_error("a " + std::string(type) + " is missing") {}
MissingObject::~MissingObject() = default;
void MissingObject::Throw(std::string_view type) { throw MissingObject(type); }

Referable::Referable() {
  if (FreeSlots().empty()) {
    slot = static_cast<uint32_t>(Generations().size());
    Generations().push_back(1);
    generations = Generations().data();
  } else {
    slot = FreeSlots().back();
    FreeSlots().pop_back();
    ++generations[slot];
  }
  generation = generations[slot];
}

Referable::~Referable() {
  Retire();
  FreeSlots().push_back(slot);
}

void Referable::Retire() {
  if (generations[slot] == generation) ++generations[slot];
}
