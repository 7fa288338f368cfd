#include <benchmark/benchmark.h>

#include <algorithm>
#include <chrono>
#include <ctime>
#include <numeric>
#include <thread>

#include "BenchGame.h"
#include "engine/film/VideoSurface.h"

// Compares frames with and without a playing film. The film should cost the game's thread less than 0.2 ms per frame. Run
// this on a computer with a graphics chip, or with SDL_VIDEODRIVER=offscreen. Otherwise the graphics driver also draws
// on the game's thread, and the result includes that work.
static void FilmInWindow(benchmark::State& state) {
  EngineSettings settings = BenchGame::Settings();
  settings.hasWindow = settings.hasSpeakers = true;
  Engine game(settings);
  auto& film = game.world
                   .Adopt(BuildObject(Json::Parse(R"({"SpriteRenderer": {"size": [6.4, 14.2]},
                                                     "VideoSurface": {"video": "films/lamps-lit", "loop": true}})"),
                                      "bench"))
                   .Need<VideoSurface>();
  const auto cost = [&](bool runs) {  // returns milliseconds per frame
    std::vector<double> costs;
    for (int i = 0; i < 300; ++i) {
      const auto next = std::chrono::steady_clock::now() + std::chrono::microseconds(16'667);
      timespec before, after;
      clock_gettime(CLOCK_THREAD_CPUTIME_ID, &before);
      if (runs) film.Show(game.clock.game);
      game.RunFrame(1.0 / 60);
      clock_gettime(CLOCK_THREAD_CPUTIME_ID, &after);
      costs.push_back(static_cast<double>(after.tv_sec - before.tv_sec) * 1e3 +
                      static_cast<double>(after.tv_nsec - before.tv_nsec) * 1e-6);
      std::this_thread::sleep_until(next);
    }
    std::ranges::sort(costs);
    return std::accumulate(costs.begin(), costs.begin() + 270, 0.0) / 270;  // ignores the slowest 30 frames
  };
  for (auto _ : state) {
    cost(true);
    state.counters["still_ms"] = cost(false);
    state.counters["film_ms"] = cost(true);
  }
}
BENCHMARK(FilmInWindow)->Iterations(1)->Unit(benchmark::kSecond);
