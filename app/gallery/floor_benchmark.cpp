// What the gallery's floor costs: twenty miners and forty shoppers who find their way round each other.
#include <benchmark/benchmark.h>

#include "app/gallery/market.h"
#include "engine/assets/resources.h"
#include "engine/base/static.h"
#include "engine/draw/renderer.h"
#include "engine/loop/loop.h"
#include "engine/random/random.h"
#include "engine/scene/scene_file.h"
#include "engine/time/clock.h"

namespace app {
namespace {

using namespace engine;

// The seed comes before the copy, so that every run starts from the same random numbers.
Market& OpenFloor() {
  Random::Seed(1);
  return Resources::Load<Template>("gallery/Floor")->Root().Copy().Require<Market>();
}

void PlayFrames(int frames) {
  for (int frame = 0; frame < frames; ++frame) {
    Clock::Pass(1.0 / 60);
    Loop::RunFrame();
  }
}

// An hour is 216,000 frames at 60 a second, none of them drawn. Opening the floor is timed along
// with them.
void GalleryFloorHourWithoutWindow(benchmark::State& state) {
  for (auto _ : state) {
    const Market& market = OpenFloor();
    PlayFrames(60 * 3600);
    // Must be read before the statics are dropped. A change in it means that the runs being
    // compared did different work.
    state.counters["served"] = market.Served();
    DropStatics();
  }
}
BENCHMARK(GalleryFloorHourWithoutWindow)->Unit(benchmark::kMillisecond);

void GalleryFloorDrawnFrame(benchmark::State& state) {
  OpenFloor();
  PlayFrames(60 * 30);
  // The first picture is drawn outside the timing, after thirty seconds in which the floor has
  // filled with traffic.
  Renderer::DrawFrame();
  for (auto _ : state) {
    PlayFrames(1);
    benchmark::DoNotOptimize(&Renderer::DrawFrame());
  }
  DropStatics();
}
BENCHMARK(GalleryFloorDrawnFrame)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace app
