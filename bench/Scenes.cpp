#include <benchmark/benchmark.h>
#include <fmt/core.h>

#include "BenchGame.h"

namespace {

// What most components look like: some values, some references, no step in the frame.
struct Plain : Component {
  int number = 0;
  std::string word;
  Ref<SceneObject> other;
  static void Describe(Type<Plain>& type) {
    type.Field("number", &Plain::number).Field("word", &Plain::word).Field("other", &Plain::other);
  }
};
REGISTER_TYPE(Plain);

std::string Children(int count) {
  std::string text;
  for (int i = 0; i < count; ++i)
    text += fmt::format(
        R"({}{{"name": "Child{}", "position": [{}, 2], "Plain": {{"number": {}, "word": "some text", "other": "/"}}}})",
        i == 0 ? "" : ", ", i, i, i);
  return text;
}

}  // namespace

// A template of 20 objects: under 20 µs.
static void CopyTemplate(benchmark::State& state) {
  BenchGame bench;
  const auto original = BuildObject(Json::Parse(R"({"Plain": {}, "children": [)" + Children(19) + "]}"), "template");
  for (auto _ : state) {
    Instantiate(*original);
    state.PauseTiming();
    bench.game.world.DestroyScene();
    state.ResumeTiming();
  }
}
BENCHMARK(CopyTemplate)->Unit(benchmark::kMicrosecond);

// 2,000 objects from their text to their first frame: under 60 ms.
static void LoadScene(benchmark::State& state) {
  BenchGame bench;
  std::string text = R"({"children": [)";
  for (int i = 0; i < 100; ++i)
    text += fmt::format(R"({}{{"name": "Group{}", "children": [{}]}})", i == 0 ? "" : ", ", i, Children(19));
  text += "]}";
  for (auto _ : state) {
    bench.Build(text);
    bench.game.world.RunStarts();
    state.PauseTiming();
    bench.game.world.DestroyScene();
    state.ResumeTiming();
  }
}
BENCHMARK(LoadScene)->Unit(benchmark::kMillisecond);

// 10,000 components without a per-frame step: a whole frame takes as long as in an empty world.
static void IdleFrame(benchmark::State& state) {
  BenchGame bench;
  for (int i = 0; i < state.range(0); ++i) bench.Build(R"({"Plain": {}})");
  bench.game.Frame(1.0 / 60);
  for (auto _ : state) bench.game.Frame(1.0 / 60);
}
BENCHMARK(IdleFrame)->Arg(0)->Arg(10'000);

// So many objects that are shown in one frame: each costs the same, however many there are.
static void ShowMany(benchmark::State& state, const char* component) {
  BenchGame bench;
  std::string text = R"({"active": false, "children": [{})";
  for (int i = 0; i < state.range(0); ++i) text += fmt::format(R"(, {{"{}": {{}}}})", component);
  SceneObject& all = bench.Build(text + "]}");
  for (auto _ : state) {
    all.Show();
    all.Hide();
    bench.game.Frame(1.0 / 60);
  }
}
BENCHMARK_CAPTURE(ShowMany, Animator, "Animator")->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ShowMany, Stack, "Stack")->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);
