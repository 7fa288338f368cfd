#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <fstream>
#include <thread>

#include "BenchGame.h"
#include "engine/scene/Scenes.h"
#include "scenes/OnLaunch.h"
#include "state/LevelController.h"
#include "travel/SceneController.h"

namespace {

constexpr double FRAME = 1.0 / 60;

// Returns the processor time that the game's thread has used so far.
double ProcessorMilliseconds() {
  timespec time;
  clock_gettime(CLOCK_THREAD_CPUTIME_ID, &time);
  return static_cast<double>(time.tv_sec) * 1e3 + static_cast<double>(time.tv_nsec) * 1e-6;
}

double MemoryInUse() {  // megabytes
  double all = 0, resident = 0;
  std::ifstream("/proc/self/statm") >> all >> resident;
  return resident * 4096 / 1e6;
}

EngineSettings AsPlayed() {
  EngineSettings settings = BenchGame::Settings();
  settings.hasWindow = settings.hasSpeakers = true;
  return settings;
}

// Plays in real time and records the processor time of each frame.
void Play(Engine& game, int seconds, std::vector<double>& costs) {
  auto next = std::chrono::steady_clock::now();
  for (int i = 0; i < seconds * 60; ++i) {
    const double before = ProcessorMilliseconds();
    game.RunFrame(FRAME);
    costs.push_back(ProcessorMilliseconds() - before);
    std::this_thread::sleep_until(next += std::chrono::microseconds(16'667));
  }
}

void Report(const std::string& part, std::vector<double> costs, benchmark::State& state) {
  std::ranges::sort(costs);
  state.counters[part + "_ms"] = costs[costs.size() / 2];
  state.counters[part + "_longest_ms"] = costs.back();
  state.counters[part + "_MB"] = MemoryInUse();
}

}  // namespace

// Plays the game in a window, as players do: from the start through the menus into a song. SDL_VIDEODRIVER sets the kind of
// window. Run this benchmark alone (--benchmark_filter=InWindow), because memory left over by others would be counted, too.
static void InWindow(benchmark::State& state) {
  for (auto _ : state) {
    const auto start = std::chrono::steady_clock::now();
    Engine game(AsPlayed());
    OnLaunch(game);
    game.scenes.Load(SceneNames::SCENE_HOME);
    while (!game.scenes.HasJustBegun()) game.RunFrame(FRAME);
    state.counters["first_picture_ms"] =
        std::chrono::duration<double, std::milli>(std::chrono::steady_clock::now() - start).count();
    std::vector<double> menu, song;
    Play(game, 2, menu);
    for (const std::string& scene : {SceneNames::SCENE_MODE_SELECT, SceneNames::SCENE_LEVEL_SELECT}) {
      game.world.Find<SceneController>()->LoadScene(scene);
      Play(game, 4, menu);
    }
    Report("menu", menu, state);
    SceneController& list = *game.world.Find<SceneController>();
    list.Run(
        list.StartSongRoutine(LevelController::ins->GetSong("low-tide"), GameMode::FreePlay, Difficulty::normal, false));
    Play(game, 10, song);
    Report("song", song, state);
  }
}
BENCHMARK(InWindow)->Iterations(1)->Unit(benchmark::kSecond);
