#include <benchmark/benchmark.h>

#include "../tests/LoopbackServer.h"
#include "BenchGame.h"
#include "engine/platform/CurlHttp.h"
#include "engine/platform/PlatformServices.h"

namespace {

struct Listener : Component {
  Routine Listen(std::string address) {
    co_await engine->platform.http->Send({.address = address, .mostBytes = 1 << 30, .mostSeconds = 600});
  }
  static void Describe(Type<Listener>&) {}
};
REGISTER_TYPE(Listener);

}  // namespace

// Runs one frame of an empty game while HTTP replies arrive slowly. The argument is their number.
static void HttpTransfers(benchmark::State& state) {
  BenchGame bench;
  bench.game.platform.http = std::make_unique<CurlHttp>("Bench");
  const LoopbackServer server;
  Listener& listener = bench.Build(R"({"Listener": {}})").Need<Listener>();
  for (int64_t i = 0; i < state.range(0); ++i) listener.Run(listener.Listen(server.address + "/endless"));
  for (auto _ : state) bench.game.RunFrame(1.0 / 60);
}
BENCHMARK(HttpTransfers)->Arg(0)->Arg(10);
