#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "BenchGame.h"
#include "engine/motion/Animator.h"
#include "engine/motion/Tween.h"

// Animates 20 figures with 15 moving parts each. This should take under 50 µs per frame.
static void StepFigures(benchmark::State& state) {
  BenchGame bench;
  AnimationMachine dance;
  AnimationMachine::State& round = dance.states.emplace_back();
  round.loop = true;
  std::string parts;
  for (int i = 0; i < 15; ++i) {
    dance.channels.push_back({fmt::format("Part{}", i), AnimationMachine::Part::ROTATION, "", false});
    AnimationMachine::Track& track = round.tracks.emplace_back();
    track.channels[0] = i;
    for (int key = 0; key <= 4; ++key)
      track.keys.push_back({0.25f * static_cast<float>(key), glm::vec4(key % 2), nullptr, Ease::IN_OUT_QUAD, false});
    parts += fmt::format(R"({}{{"name": "Part{}"}})", i == 0 ? "" : ", ", i);
  }
  for (int i = 0; i < 20; ++i)
    bench.Build(R"({"Animator": {}, "children": [)" + parts + "]}").Need<Animator>().controller = dance;
  bench.game.RunFrame(1.0 / 60);
  for (auto _ : state) bench.game.animations.Step(bench.game.clock);
}
BENCHMARK(StepFigures)->Unit(benchmark::kMicrosecond);

static void StepTweens(benchmark::State& state) {
  BenchGame bench;
  for (int i = 0; i < 1000; ++i) TweenX(bench.Build("{}"), 1, 1).SetRepeat(Tween::FOREVER);
  for (auto _ : state) {
    bench.game.clock.game += 0.01;
    bench.game.tweens.Step(bench.game.clock);
  }
}
BENCHMARK(StepTweens)->Unit(benchmark::kMicrosecond);

static void StartTweens(benchmark::State& state) {
  BenchGame bench;
  SceneObject& object = bench.Build("{}");
  for (auto _ : state) {
    for (int i = 0; i < 100; ++i) TweenX(object, 1, 1);
    KillTweens(object);
    bench.game.tweens.Step(bench.game.clock);
  }
}
BENCHMARK(StartTweens)->Unit(benchmark::kMicrosecond);

// Starts many tweens in one frame. The time should grow in proportion to their number, because a new tween is only compared
// with the other tweens of the same object.
static void BeginTweens(benchmark::State& state) {
  BenchGame bench;
  SceneObject& parent = bench.Build("{}");
  for (int i = 0; i < state.range(0); ++i) parent.AddChild("Child");
  for (auto _ : state) {
    state.PauseTiming();
    for (const auto& child : parent.Children()) KillTweens(*child), TweenX(*child, 1, 1);
    state.ResumeTiming();
    bench.game.RunFrame(1.0 / 60);
  }
}
BENCHMARK(BeginTweens)->Arg(500)->Arg(5000)->Unit(benchmark::kMillisecond);
