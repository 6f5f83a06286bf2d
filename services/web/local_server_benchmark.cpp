// What a ping costs; an hour of play has 720 of them.
#include <benchmark/benchmark.h>

#include "engine/base/static.h"
#include "engine/net/http.h"
#include "services/web/local_server.h"
#include "services/web/standard_routes.h"

namespace {

void PingTheLocalServer(benchmark::State& timer) {
  services::LocalServer server;
  for (auto _ : timer) {
    const engine::HttpCall call = engine::Http::Send({services::kPingAddress});
    engine::Http::Update();
    if (!call->Succeeded()) timer.SkipWithError(call->error.c_str());
  }
  engine::DropStatics();
}
BENCHMARK(PingTheLocalServer)->Unit(benchmark::kMicrosecond)->Iterations(720);

}  // namespace
