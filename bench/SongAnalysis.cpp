#include <benchmark/benchmark.h>

#include <cmath>

#include "../tests/SoundFiles.h"
#include "BenchGame.h"
#include "audio/SongAnalysisTask.h"
#include "songs/LevelChart.h"

// Returns the percentage of `some` that are within 50 ms of any of `others`.
template <class TimeOf, class TimeOfOther>
static double PercentNear(const auto& some, const auto& others, TimeOf timeOf, TimeOfOther timeOfOther) {
  const auto isNear = [&](const auto& one) {
    return std::ranges::any_of(others,
                               [&](const auto& other) { return std::abs(timeOf(one) - timeOfOther(other)) <= 0.05; });
  };
  return 100.0 * static_cast<double>(std::ranges::count_if(some, isNear)) / static_cast<double>(some.size());
}

static std::vector<float> TimesIn(const std::string& song, const std::string& chartName) {
  std::vector<float> times;
  for (const ChartSegment& segment : LevelChart(song, chartName).segments)
    for (const ChartGroup& group : segment.notes) times.push_back(group.front().startTime);
  return times;
}

// Analyses one of the game's songs like a sound file that a player has added, and compares the result with the song's own
// charts. Reports these values:
//   a_second: notes per second that the analysis has found
//   right: percentage of these notes that are in the song's hard chart
//   found: percentage of the notes in the song's chart for `difficulty` that the analysis has found
//   tempo_off: error of the tempo, in percent
// Don't tune the analysis to these songs. Most of the notes that it finds outside the charts are real: the band plays them.
static void ListenToSong(benchmark::State& state, const std::string& song, Difficulty difficulty) {
  BenchGame bench;
  const auto file = std::filesystem::temp_directory_path() / ("zarbo-bench-" + song + ".wav");
  MixSong(song, file);
  CustomSongData heard;
  for (auto _ : state) {
    SongAnalysisTask analysis(file.string());
    analysis.IsDone();
    heard = analysis.Result();
  }
  std::filesystem::remove(file);

  const auto notes = ChooseNotes(heard, difficulty);
  const std::string suffix = difficulty == Difficulty::normal ? "" : "-" + std::string(EnumToName(difficulty));
  const auto timeOf = [](const CustomSongData::Onset& note) { return note.time; };
  state.counters["a_second"] = static_cast<double>(notes.size()) / heard.length;
  state.counters["right"] = PercentNear(notes, TimesIn(song, song + "-hard"), timeOf, std::identity());
  state.counters["found"] = PercentNear(TimesIn(song, song + suffix), notes, std::identity(), timeOf);
  const double beat = (heard.beats.back().time - heard.beats.front().time) / static_cast<double>(heard.beats.size() - 1);
  state.counters["tempo_off"] = std::abs(60 / beat / LevelChart(song, song).bpm - 1) * 100;
}

static const bool areRegistered = [] {
  for (const char* song : {"tutorial", "low-tide", "foghorn", "salt-and-ice", "silver-scales", "lamp-oil", "storm-warning",
                           "jelly-waltz", "spring-tide", "lantern-week"})
    for (const Difficulty difficulty : {Difficulty::easy, Difficulty::normal, Difficulty::hard})
      benchmark::RegisterBenchmark((std::string("ListenToSong/") + song + "/" + std::string(EnumToName(difficulty))).c_str(),
                                   ListenToSong, song, difficulty)
          ->Unit(benchmark::kMillisecond)
          ->UseRealTime()
          ->Iterations(1);
  return true;
}();
