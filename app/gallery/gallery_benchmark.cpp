// What a frame of the gallery costs, played and drawn with the whole game running.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/player.h"
#include "app/session.h"
#include "engine/draw/renderer.h"
#include "engine/loop/loop.h"
#include "engine/time/clock.h"

namespace app {
namespace {

void GalleryDrawnFrame(benchmark::State& state, const std::string& page) {
  // The process id keeps runs at the same time out of each other's saved data.
  const auto folder = std::filesystem::temp_directory_path() / ("mine-gallery-" + std::to_string(getpid()));
  {
    // The session lives in a block of its own, so that it is gone before its folder is removed.
    Session session({.data = folder, .seed = 1, .scene = "Gallery"});
    session.Start();
    Play(ParseScript("30 tap " + page + "Tab"));
    // The page is opened after thirty seconds of play, and the first picture drawn untimed, so
    // only steady frames count.
    engine::Renderer::DrawFrame();
    for ([[maybe_unused]] auto frame : state) {
      engine::Clock::Pass(1.0 / 60);
      engine::Loop::RunFrame();
      benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
    }
  }
  std::filesystem::remove_all(folder);
}
BENCHMARK_CAPTURE(GalleryDrawnFrame, floor, "Floor")->Unit(benchmark::kMillisecond);
BENCHMARK_CAPTURE(GalleryDrawnFrame, widgets_over_the_floor, "Widgets")->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace app
