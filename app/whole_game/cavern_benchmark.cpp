// What a run through the crystal cavern costs: a drawn frame of driving, and a minute without a window.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>

#include "app/player.h"
#include "app/session.h"
#include "app/whole_game/cpu_time_test.h"
#include "engine/draw/renderer.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/time/clock.h"

namespace app {
namespace {

using Measure = void (*)(benchmark::State&);

void InTheCave(benchmark::State& state, Measure measure) {
  const auto folder = std::filesystem::temp_directory_path() / ("mine-cavern-" + std::to_string(getpid()));
  {
    Session session({.data = folder, .seed = 1, .scene = "Event_CrystalCavern_New"});
    session.Start();
    engine::Renderer::DrawFrame();  // Under the fade, every picture is drawn for the first time.
    Play(ParseScript("1 press 270,760\n1.2 move 300,700"));
    measure(state);
  }
  std::filesystem::remove_all(folder);
}

void DriveAFrame() {
  engine::Clock::Pass(1.0 / 60);
  // Round in wide curves, so that new rocks keep coming in.
  const auto time = static_cast<float>(engine::Clock::GameSeconds());
  engine::InputFeed::Move({270 + 62 * std::sin(time / 2), 200 + 62 * std::cos(time / 2)});
  engine::Loop::RunFrame();
}

void DrawnFrames(benchmark::State& state) {
  engine::Renderer::DrawFrame();
  double longest = 0;
  for ([[maybe_unused]] auto frame : state) {
    const double start = CpuMilliseconds();
    DriveAFrame();
    benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
    longest = std::max(longest, CpuMilliseconds() - start);
  }
  state.counters["longest_ms"] = longest;
}

void AMinuteUnseen(benchmark::State& state) {
  for ([[maybe_unused]] auto minute : state) {
    for (int frame = 0; frame < 3600; ++frame) DriveAFrame();
  }
}

BENCHMARK_CAPTURE(InTheCave, drawn_frame, &DrawnFrames)->Unit(benchmark::kMillisecond)->Iterations(1200);
BENCHMARK_CAPTURE(InTheCave, minute_without_a_window, &AMinuteUnseen)->Unit(benchmark::kMillisecond)->Iterations(1);

}  // namespace
}  // namespace app
