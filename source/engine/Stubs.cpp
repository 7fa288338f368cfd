// Holds the places of modules that are on their way. Whoever builds one removes its lines here.
#include "engine/outside/Outside.h"
struct Outside::Queue {};
Outside::Outside(const EngineSettings&) {}
Outside::~Outside() = default;
void Outside::Step() {}
#include "engine/base/Locale.h"
std::string Locale::Group(int64_t number) {
  std::string text = std::to_string(number);
  for (int i = static_cast<int>(text.size()) - 3; i > (number < 0); i -= 3) text.insert(static_cast<size_t>(i), ",");
  return text;
}
