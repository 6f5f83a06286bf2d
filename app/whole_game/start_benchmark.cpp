// From the start of a run to its first drawn frame. Opening the window is extra.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/overlay_view.h"
#include "app/session.h"
#include "engine/loop/loop.h"
#include "engine/platform/device_settings.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "engine/time/time.h"

namespace app {
namespace {

constexpr int kBootScene = 0;
constexpr int kFirstStage = 3;
constexpr int kMostFrames = 3000;

// Every frame on the way is drawn, but none is waited for: "frames" tells how many a window would have to pace.
void StartToFirstFrame(benchmark::State& state, int buildIndex) {
  const Options options{.data = std::filesystem::temp_directory_path() / ("mine-start-" + std::to_string(getpid()))};
  for ([[maybe_unused]] auto run : state) {
    Session session(options);
    session.Start();
    bool isShown = false;
    engine::Loop::ReadyToDraw() += [&] {
      benchmark::DoNotOptimize(&OverlayView::DrawScreen());
      isShown = engine::Scenes::ByIndex(buildIndex).IsLoaded();
    };
    for (int frame = 0; !isShown && frame < kMostFrames; ++frame) {
      engine::Clock::Pass(1.0 / engine::DeviceSettings::TargetFrameRate());
      engine::Loop::RunFrame();
    }
    state.counters["frames"] = engine::Time::FrameCount();
    if (!isShown) {
      state.SkipWithError("The game never shows that scene.");
      break;
    }
  }
  std::filesystem::remove_all(options.data);
}
BENCHMARK_CAPTURE(StartToFirstFrame, of_the_boot_scene, kBootScene)->Unit(benchmark::kMillisecond)->UseRealTime();
BENCHMARK_CAPTURE(StartToFirstFrame, of_the_stage, kFirstStage)->Unit(benchmark::kMillisecond)->UseRealTime();

}  // namespace
}  // namespace app
