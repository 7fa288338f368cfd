#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "BenchGame.h"
#include "engine/motion/Tween.h"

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

struct Waiting : Component {
  void OnStart() override { Run(Wait()); }
  Routine Wait() { co_await Seconds(100); }
  static void Describe(Type<Waiting>&) {}
};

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

// So many siblings that all know the last one by its name.
static void KnowSibling(benchmark::State& state) {
  BenchGame bench;
  std::string text = R"({"children": [{})";
  for (int i = 1; i <= state.range(0); ++i)
    text += fmt::format(R"(, {{"name": "Child{}", "Plain": {{"other": "../Child{}"}}}})", i, state.range(0));
  const Json json = Json::Parse(text + "]}");
  for (auto _ : state) BuildObject(json, "siblings");
}
BENCHMARK(KnowSibling)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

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

// A list of 5,000 pictures that nobody moves; 20 of them are in sight. One whole frame.
static void ScreenAtRest(benchmark::State& state) {
  BenchGame bench;
  std::string rows;
  for (int i = 0; i < 5000; ++i) rows += fmt::format(R"({}{{"size": [300, 40], "Image": {{}}}})", i ? "," : "");
  bench.Build(R"({"Canvas": {}, "children": [{"size": [400, 800], "ScrollView": {"content": "Rows"}, "children": [
      {"name": "Rows", "Stack": {"isVertical": true, "fitsHeight": true}, "children": [)" +
              rows + "]}]}]}");
  for (int i = 0; i < 3; ++i) bench.game.Frame(1.0 / 60);
  for (auto _ : state) bench.game.Frame(1.0 / 60);
}
BENCHMARK(ScreenAtRest)->Unit(benchmark::kMicrosecond);

// Something happens to many siblings in turn, all in one frame. Each has a routine and a tween under way.
static void OneByOne(benchmark::State& state, void (*happens)(SceneObject&)) {
  BenchGame bench;
  for (auto _ : state) {
    state.PauseTiming();
    bench.game.world.DestroyScene();
    SceneObject& parent = bench.Build("{}");
    std::vector<SceneObject*> children;
    for (int i = 0; i < state.range(0); ++i) {
      children.push_back(&parent.AddChild("Child"));
      children.back()->Add<Waiting>();
      TweenX(*children.back(), 1, 1);
    }
    bench.game.Frame(1.0 / 60);
    state.ResumeTiming();
    for (SceneObject* child : children) happens(*child);
    bench.game.world.DestroyDoomed();
  }
}
BENCHMARK_CAPTURE(OneByOne, Hide, [](SceneObject& object) { object.Hide(); })
    ->Arg(500)
    ->Arg(5000)
    ->Iterations(20)  // to make them takes longer than what is measured
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OneByOne, Destroy, [](SceneObject& object) { object.Destroy(); })
    ->Arg(500)
    ->Arg(5000)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OneByOne, KillTweens, [](SceneObject& object) { KillTweens(object); })
    ->Arg(500)
    ->Arg(5000)
    ->Iterations(20)
    ->Unit(benchmark::kMillisecond);
