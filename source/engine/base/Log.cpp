#include "engine/base/Log.h"

#include <cstdio>
#include <deque>
#include <mutex>

#include "engine/base/LatestLines.h"

namespace Log {

static std::function<void(Level, const std::string&)>& Sink() {
  static std::function<void(Level, const std::string&)> sink;
  return sink;
}

static constexpr size_t LINES_KEPT = 20;
static std::mutex mutex;
static std::deque<std::string> latest;

std::vector<std::string> LatestLines() {
  const std::scoped_lock lock(mutex);
  return {latest.begin(), latest.end()};
}

static void Keep(const std::string& text) {
  const std::scoped_lock lock(mutex);
  if (latest.size() == LINES_KEPT) latest.pop_front();
  latest.push_back(text);
}

void Write(Level level, const std::string& text) {
  Keep(text);
  if (const auto& sink = Sink()) return sink(level, text);
  static constexpr const char* MARKS[] = {"", "warning: ", "error: "};
  std::fprintf(level == Level::INFO ? stdout : stderr, "%s%s\n", MARKS[static_cast<int>(level)], text.c_str());
}

void Write(Level level, fmt::string_view text, fmt::format_args args) { Write(level, fmt::vformat(text, args)); }

void SetSink(std::function<void(Level, const std::string&)> sink) { Sink() = std::move(sink); }

}  // namespace Log
