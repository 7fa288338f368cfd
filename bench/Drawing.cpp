#include <benchmark/benchmark.h>

#include "engine/Engine.h"
#include "engine/EngineSettings.h"
#include "engine/draw/Camera.h"
#include "engine/draw/Screen.h"
#include "engine/draw/SpriteRenderer.h"
#include "engine/scene/World.h"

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

struct Idler : Component {
  static void Describe(Type<Idler>&) {}
};

EngineSettings Settings() {
  EngineSettings settings;
  settings.data = std::filesystem::temp_directory_path() / "zarbo-bench";
  return settings;
}

// Moving and turning objects, each with a sprite of one texture: their updates and the finished draw list.
void BM_MovingSprites(benchmark::State& state) {
  Engine game(Settings());
  Sprite sprite;
  sprite.size = {40, 40};
  auto& scene = game.world.Adopt(std::make_unique<SceneObject>("Scene"));
  scene.Add<Camera>();
  for (int i = 0; i < state.range(0); ++i) {
    SceneObject& object = scene.AddChild("Bird");
    object.position = {game.random.Range(-3.0f, 3.0f), game.random.Range(-5.0f, 5.0f), 0};
    auto& wanderer = object.Add<Wanderer>();
    wanderer.way = {game.random.Range(-1.0f, 1.0f), game.random.Range(-1.0f, 1.0f)};
    wanderer.spin = game.random.Range(-90.0f, 90.0f);
    object.Add<SpriteRenderer>().sprite = sprite;
  }
  game.Frame(1.0 / 60);
  for (auto _ : state) {
    game.world.RunUpdates();
    game.screen.Draw();
  }
}
BENCHMARK(BM_MovingSprites)->Arg(1000)->Unit(benchmark::kMicrosecond);

// A whole frame with components that have no per-frame steps.
void BM_IdleComponents(benchmark::State& state) {
  Engine game(Settings());
  auto& scene = game.world.Adopt(std::make_unique<SceneObject>("Scene"));
  for (int i = 0; i < state.range(0); ++i) scene.AddChild("Stone").Add<Idler>();
  game.Frame(1.0 / 60);
  for (auto _ : state) game.Frame(1.0 / 60);
}
BENCHMARK(BM_IdleComponents)->Arg(0)->Arg(10000)->Unit(benchmark::kMicrosecond);

}  // namespace
