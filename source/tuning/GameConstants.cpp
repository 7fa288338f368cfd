#include "tuning/GameConstants.h"

#include <limits>

#include "tuning/Tuned.h"

#define TUNED(TYPE, NAME, DEFAULT, ...) TYPE GameConstants::NAME = DEFAULT;
#include "tuning/Tuned.inc"
#undef TUNED

template <class V>
static Tuned Line(V& value, const char* name, V original, const char* remoteKey, V least = std::numeric_limits<V>::lowest(),
                  V most = std::numeric_limits<V>::max()) {
  return {name, remoteKey, Tuned::Place<V>{&value, std::move(original), std::move(least), std::move(most)}};
}

const std::vector<Tuned>& Tuned::All() {
  static const std::vector<Tuned> all = {
#define TUNED(TYPE, NAME, ...) Line<TYPE>(GameConstants::NAME, #NAME, __VA_ARGS__),
#include "tuning/Tuned.inc"
#undef TUNED
  };
  return all;
}

void GameConstants::SetDefaults() {
  for (const Tuned& tuned : Tuned::All()) std::visit([](const auto& place) { *place.value = place.original; }, tuned.place);
}
