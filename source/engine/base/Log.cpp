#include "engine/base/Log.h"

#include <cstdio>

namespace Log {

static std::function<void(Level, const std::string&)>& Listener() {
  static std::function<void(Level, const std::string&)> listener;
  return listener;
}

void Write(Level level, const std::string& text) {
  if (const auto& listener = Listener()) return listener(level, text);
  static constexpr const char* MARKS[] = {"", "warning: ", "error: "};
  std::fprintf(level == Level::INFO ? stdout : stderr, "%s%s\n", MARKS[static_cast<int>(level)], text.c_str());
}

void SetListener(std::function<void(Level, const std::string&)> listener) { Listener() = std::move(listener); }

}  // namespace Log
