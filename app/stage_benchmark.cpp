// What the last stage costs with everything bought: twelve products, twenty workers and forty customers.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/full_stage_test.h"
#include "app/newcomer.h"
#include "app/session.h"
#include "engine/draw/renderer.h"
#include "engine/loop/loop.h"
#include "engine/time/clock.h"

namespace app {
namespace {

void OnTheFullStage(benchmark::State& state, void (*measured)()) {
  // The process id keeps benchmarks that run side by side out of each other's folder.
  const auto folder = std::filesystem::temp_directory_path() / ("mine-stage-" + std::to_string(getpid()));
  {
    // The block ends the session before its folder is removed. The fixed seed gives each run the
    // same chances.
    Session session({.data = folder, .seed = 1});
    SettleOnStage(9);
    session.Start();
    SendInNewcomer();
    Play({}, 5);
    FillTheStage(engine::Scenes::Loaded().back());
    Play({}, 60);
    engine::Renderer::DrawFrame();
    // Only this loop is timed, not the minute of play and the first drawing before it. Turns share
    // one game, so each goes on from where the last one left the stage.
    for ([[maybe_unused]] auto turn : state) measured();
  }
  std::filesystem::remove_all(folder);
}

void PlayAnHour() { Play({}, 3600); }

// Play isn't used here, as it would not draw. DoNotOptimize keeps the compiler from dropping a
// picture that nobody looks at.
void PlayAndDrawAFrame() {
  engine::Clock::Pass(1.0 / 60);
  engine::Loop::RunFrame();
  benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
}

BENCHMARK_CAPTURE(OnTheFullStage, hour_without_a_window, &PlayAnHour)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(OnTheFullStage, drawn_frame, &PlayAndDrawAFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace app
