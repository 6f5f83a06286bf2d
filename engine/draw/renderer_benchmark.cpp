// What a drawn frame costs: a crowded stage under a screen, with the camera gliding.
#include <benchmark/benchmark.h>

#include "engine/input/input_feed.h"
#include "testing/sample_stage.h"

namespace engine {
namespace {

void DrawnFrame(benchmark::State& state, int height, bool inPerspective) {
  InputFeed::Resize(height * 9 / 16, height);
  Camera& camera = BuildSampleStage();
  if (inPerspective) TurnSampleCamera(camera);
  Renderer::DrawFrame();
  const Vec3 home = camera.Owner().Position();
  float phase = 0;
  for ([[maybe_unused]] auto frame : state) {
    camera.Owner().SetPosition(home + Vec3{0.3F, 0, 0.2F} * std::sin(phase += 0.05F));
    benchmark::DoNotOptimize(Renderer::DrawFrame().Data().data());
  }
  DropStatics();
}
BENCHMARK_CAPTURE(DrawnFrame, 540x960, 960, false)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawnFrame, 540x960_in_perspective, 960, true)->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(DrawnFrame, 1080x1920, 1920, false)->Unit(benchmark::kMillisecond);

// With every sprite and letter still to be read and drawn.
void FirstDrawnFrame(benchmark::State& state) {
  for ([[maybe_unused]] auto run : state) {
    BuildSampleStage();
    benchmark::DoNotOptimize(Renderer::DrawFrame().Data().data());
    DropStatics();
  }
}
BENCHMARK(FirstDrawnFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
