#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "BenchGame.h"
#include "songs/LevelChart.h"
#include "songs/SongData.h"

namespace {

// A chart in memory, so that reading the disk isn't measured.
struct ChartInMemory : LevelChart {
  explicit ChartInMemory(const std::string& text) { TryRead("the chart", text); }
};

std::string ChartOf(int notes) {
  std::string groups;
  for (int i = 0; i < notes; ++i)
    groups += fmt::format(
        R"({}[{{"num": {}, "note_id": {}, "mustHitSection": true, "start_time": {}, "length": 0, "size_y": 0, "midi": 81,
            "extra_notes": [], "notes": [{{"note_id": {}, "vol": 1, "start_time": {}, "length": 0, "sub_size_y": 0}}]}}])",
        i == 0 ? "" : ",\n", i + 1, i % 4, i * 0.1, i % 4, i * 0.1);
  return fmt::format(R"({{"songName": "Long", "num_note": {}, "track_1": [{{"speed": 1, "notes": [{}]}}]}})", notes, groups);
}

}  // namespace

// Reads a chart with 1,000 notes. This should take under 10 ms.
static void ReadChart(benchmark::State& state) {
  const std::string text = ChartOf(1000);
  for (auto _ : state) {
    const ChartInMemory chart(text);
    if (chart.segments.at(0).notes.size() != 1000) state.SkipWithError("notes are missing");
  }
}
BENCHMARK(ReadChart)->Unit(benchmark::kMillisecond);

// Searches 500 songs. This should take under 1 ms.
static void SearchCatalogue(benchmark::State& state) {
  const BenchGame bench;
  SongData data;
  for (int i = 0; i < 500; ++i)
    data.AddSong(fmt::format("Đêm Đông số {} của Hải Đăng", i), "", "Ca sĩ Mòng Biển", std::to_string(i));
  for (auto _ : state)
    if (SearchSongs(data.listSong, "mong BIỂN").size() != 500) state.SkipWithError("songs are missing");
}
BENCHMARK(SearchCatalogue)->Unit(benchmark::kMillisecond);
