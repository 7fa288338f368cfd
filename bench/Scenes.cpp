#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "BenchGame.h"
#include "engine/motion/Tween.h"

namespace {

// A typical component: it has a few values and references, but does nothing in each frame.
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

// Copies a template of 20 objects. This should take under 20 µs.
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

// Reads and builds a scene of 2,000 objects and starts them. This should take under 60 ms.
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

// Builds many siblings that all refer to the last one by its path.
static void ReferToSibling(benchmark::State& state) {
  BenchGame bench;
  std::string text = R"({"children": [{})";
  for (int i = 1; i <= state.range(0); ++i)
    text += fmt::format(R"(, {{"name": "Child{}", "Plain": {{"other": "../Child{}"}}}})", i, state.range(0));
  const Json json = Json::Parse(text + "]}");
  for (auto _ : state) BuildObject(json, "siblings");
}
BENCHMARK(ReferToSibling)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);

// Runs one frame with 10,000 idle components. It should take as long as in an empty world.
static void IdleFrame(benchmark::State& state) {
  BenchGame bench;
  for (int i = 0; i < state.range(0); ++i) bench.Build(R"({"Plain": {}})");
  bench.game.RunFrame(1.0 / 60);
  for (auto _ : state) bench.game.RunFrame(1.0 / 60);
}
BENCHMARK(IdleFrame)->Arg(0)->Arg(10'000);

// Shows many objects in one frame. The time per object must not grow with their number.
static void ShowMany(benchmark::State& state, const char* component) {
  BenchGame bench;
  std::string text = R"({"active": false, "children": [{})";
  for (int i = 0; i < state.range(0); ++i) text += fmt::format(R"(, {{"{}": {{}}}})", component);
  SceneObject& all = bench.Build(text + "]}");
  for (auto _ : state) {
    all.Show();
    all.Hide();
    bench.game.RunFrame(1.0 / 60);
  }
}
BENCHMARK_CAPTURE(ShowMany, Animator, "Animator")->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(ShowMany, Stack, "Stack")->Arg(1000)->Arg(10'000)->Unit(benchmark::kMillisecond);

// Runs one frame with a list of 5,000 pictures that isn't being scrolled. 20 of them are visible.
static void ScreenAtRest(benchmark::State& state) {
  BenchGame bench;
  std::string rows;
  for (int i = 0; i < 5000; ++i) rows += fmt::format(R"({}{{"size": [300, 40], "Image": {{}}}})", i ? "," : "");
  bench.Build(R"({"Canvas": {}, "children": [{"size": [400, 800], "ScrollView": {"content": "Rows"}, "children": [
      {"name": "Rows", "Stack": {"isVertical": true, "fitsHeight": true}, "children": [)" +
              rows + "]}]}]}");
  for (int i = 0; i < 3; ++i) bench.game.RunFrame(1.0 / 60);
  for (auto _ : state) bench.game.RunFrame(1.0 / 60);
}
BENCHMARK(ScreenAtRest)->Unit(benchmark::kMicrosecond);

// Calls `happens` for many siblings in one frame. Each has a running routine and a running tween.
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
    bench.game.RunFrame(1.0 / 60);
    state.ResumeTiming();
    for (SceneObject* child : children) happens(*child);
    bench.game.world.DestroyPending();
  }
}
BENCHMARK_CAPTURE(OneByOne, Hide, [](SceneObject& object) { object.Hide(); })
    ->Arg(500)
    ->Arg(5000)
    ->Iterations(20)  // only a few, because building the objects takes longer than the measured part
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
