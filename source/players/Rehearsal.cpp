#include "players/Rehearsal.h"

#include <fmt/format.h>
#include <sys/resource.h>
#include <unistd.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <filesystem>
#include <fstream>
#include <numeric>

#include "engine/Engine.h"
#include "engine/base/LatestLines.h"
#include "engine/base/Log.h"
#include "engine/draw/Screen.h"

namespace fs = std::filesystem;

namespace {

using Words = Rehearsal::Words;

std::function<void(Engine&)>& StartOfGame() {
  static std::function<void(Engine&)> start;
  return start;
}
// Splits a line at spaces; "several words" in quotes are one. A # starts a comment.
Words Split(const std::string& line) {
  Words words;
  for (size_t at = 0; at < line.size();) {
    if (std::isspace(static_cast<unsigned char>(line[at]))) {
      ++at;
    } else if (line[at] == '#') {
      break;
    } else {
      const bool isQuoted = line[at] == '"';
      const size_t start = at + isQuoted;
      const size_t end = std::min(line.find_first_of(isQuoted ? "\"" : " \t", start), line.size());
      words.push_back(line.substr(start, end - start));
      at = end + isQuoted;
    }
  }
  return words;
}

double ProcessorMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

}  // namespace

void Rehearsal::SetStart(std::function<void(Engine&)> start) { StartOfGame() = std::move(start); }
Rehearsal::Rehearsal(std::string file) : file(std::move(file)) {
  settings.data = fs::temp_directory_path() / fmt::format("zarbo-{}-{}", getpid(), fs::path(this->file).stem().string());
  fs::remove_all(settings.data);
  ownsData = true;
  Log::SetSink([this](Log::Level level, const std::string& text) {
    if (level == Log::Level::ERROR) errors.push_back(text);
  });
}

Rehearsal::~Rehearsal() {
  game.reset();
  Log::SetSink(nullptr);
  if (ownsData) fs::remove_all(settings.data);
  if (!tornContent.empty()) fs::remove_all(tornContent);
}

bool Rehearsal::Play() {
  std::ifstream script(file);
  std::string text;
  int line = 0;
  try {
    if (!script) throw ExpectationError("can't be read");
    while (std::getline(script, text)) {
      ++line;
      if (const Words words = Split(text); !words.empty()) Perform(words);
    }
    Close();
    return true;
  } catch (const std::exception& error) {
    fmt::print(stderr, "{}:{}: {}\n    {}\n    The latest lines of the log:\n", file, line, text, error.what());
    for (const std::string& said : Log::LatestLines()) fmt::print(stderr, "      {}\n", said);
    if (game) {
      const std::string picture = "build/pictures/" + fs::path(file).stem().string() + "-failed.png";
      if (game->screen.SaveScreenshot(picture)) fmt::print(stderr, "    screenshot: {}\n", picture);
    }
    return false;
  }
}

Engine& Rehearsal::Game() {
  if (game) return *game;
  const auto start = std::chrono::steady_clock::now();
  game = std::make_unique<Engine>(settings);
  if (StartOfGame()) StartOfGame()(*game);
  opening = std::chrono::duration<double>(std::chrono::steady_clock::now() - start).count();
  return *game;
}

void Rehearsal::Close() {
  game.reset();
  heldFingers.clear();
  if (!errors.empty()) throw ExpectationError("the game logged an error: " + std::exchange(errors, {}).front());
}

void Rehearsal::Restart() {
  Close();
  Game();
}

void Rehearsal::Frames(int count) {
  Engine& playing = Game();
  for (int i = 0; i < count; ++i) {
    if (beforeFrame) beforeFrame();
    const double before = ProcessorMilliseconds();
    playing.RunFrame(FRAME);
    frameCosts.push_back(static_cast<float>(ProcessorMilliseconds() - before));
    std::erase_if(errors, [&](const std::string& error) {
      return std::ranges::any_of(allowed, [&](const std::string& part) { return error.find(part) != error.npos; });
    });
    if (!errors.empty()) throw ExpectationError("the game logged an error: " + std::exchange(errors, {}).front());
  }
}

// Shortens a file, to test how the game copes with it. The original isn't changed: the game gets a copy of the content
// folder, in which all other files are links to the original ones.
void Rehearsal::ShortenFile(const std::string& name, uintmax_t bytes) {
  if (tornContent.empty()) {
    tornContent = settings.data.string() + "-content";
    for (const auto& entry : fs::recursive_directory_iterator(settings.content)) {
      const fs::path link = tornContent / fs::relative(entry, settings.content);
      if (entry.is_directory())
        fs::create_directories(link);
      else
        fs::create_symlink(fs::absolute(entry), link);
    }
    settings.content = tornContent;
  }
  const fs::path whole = fs::read_symlink(tornContent / name);
  fs::remove(tornContent / name);
  fs::copy_file(whole, tornContent / name);
  fs::resize_file(tornContent / name, bytes);
}

Rehearsal::Cost Rehearsal::GetCost() const {
  Cost cost;
  cost.frames = static_cast<int>(frameCosts.size());
  cost.firstPicture = opening + (frameCosts.empty() ? 0 : frameCosts.front() / 1e3);
  rusage usage;
  getrusage(RUSAGE_SELF, &usage);
  cost.peakMemory = usage.ru_maxrss;
  if (frameCosts.empty()) return cost;
  constexpr size_t SECOND = 60;
  for (size_t i = SECOND; i <= frameCosts.size(); ++i) {
    const auto end = frameCosts.begin() + static_cast<ptrdiff_t>(i);
    cost.busiestSecond = std::max(cost.busiestSecond, std::accumulate(end - SECOND, end, 0.0) / SECOND);
  }
  std::vector<float> sorted = frameCosts;
  std::ranges::sort(sorted);
  cost.median = sorted[sorted.size() / 2];
  cost.slow = sorted[sorted.size() * 99 / 100];
  return cost;
}
