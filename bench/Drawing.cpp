#include <benchmark/benchmark.h>
#include <fmt/format.h>

#include "BenchGame.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"

namespace {

struct Wanderer : Component {
  glm::vec2 way{0};
  float spin = 0;

  void OnUpdate() override {
    SceneObject& object = Object();
    object.position += glm::vec3(way * engine->clock.delta, 0);
    object.rotation.z += spin * engine->clock.delta;
  }
  static void Describe(Type<Wanderer>&) {}
};

}  // namespace

// Updates 1,000 moving and turning sprites and builds the frame's draw list. This should take under 0.1 ms.
static void MovingSprites(benchmark::State& state) {
  BenchGame bench;
  Sprite sprite;
  sprite.size = {40, 40};
  Random& random = bench.game.random;
  SceneObject& scene = bench.Build(R"({"Camera": {}})");
  for (int i = 0; i < 1000; ++i) {
    SceneObject& object = scene.AddChild("Bird");
    object.position = {random.Range(-3.0f, 3.0f), random.Range(-5.0f, 5.0f), 0};
    auto& wanderer = object.Add<Wanderer>();
    wanderer.way = {random.Range(-1.0f, 1.0f), random.Range(-1.0f, 1.0f)};
    wanderer.spin = random.Range(-90.0f, 90.0f);
    object.Add<SpriteRenderer>().sprite = sprite;
  }
  bench.game.RunFrame(1.0 / 60);
  for (auto _ : state) {
    bench.game.world.RunUpdates();
    bench.game.screen.Draw();
  }
}
BENCHMARK(MovingSprites)->Unit(benchmark::kMicrosecond);

// Runs one frame of a crowded screen: 20 panels of 5 rows, and in each row a picture and two texts.
static void FullScreen(benchmark::State& state) {
  BenchGame bench;
  std::string panels;
  for (int panel = 0; panel < 20; ++panel) {
    std::string rows;
    for (int row = 0; row < 5; ++row)
      rows += fmt::format(R"({}{{"anchor": "stretch-top", "Image": {{}}, "children": [
          {{"anchor": "left", "Text": {{"text": "Song {}"}}}}, {{"anchor": "right", "Text": {{"text": "12,345"}}}}]}})",
                          row ? "," : "", row);
    panels += fmt::format(R"({}{{"anchor": "stretch", "Image": {{}}, "children": [{}]}})", panel ? "," : "", rows);
  }
  bench.Build(R"({"Canvas": {}, "children": [)" + panels + "]}");
  for (int i = 0; i < 3; ++i) bench.game.RunFrame(1.0 / 60);
  for (auto _ : state) bench.game.RunFrame(1.0 / 60);
}
BENCHMARK(FullScreen)->Unit(benchmark::kMicrosecond);
