// The longest frames of the keen player's game, so that no screen makes it stutter as it opens.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include <algorithm>
#include <map>

#include "app/keen/habit.h"
#include "app/keen/keen_player.h"
#include "app/player.h"
#include "app/session.h"
#include "app/whole_game/cpu_time_test.h"
#include "engine/draw/renderer.h"
#include "engine/scene/object.h"
#include "engine/scene/scenes.h"
#include "game/ui/screens/ui_screen.h"

namespace app {
namespace {

constexpr int kFramesBetweenPictures = 15;

std::string WhatIsInFront() {
  const Zorv::UI::UiScreen* screen = Keen::FrontScreen();
  return screen ? screen->Owner().Name() : engine::Scenes::Active().Name();
}

// In milliseconds, by what lies in front when the frame is over: its work, and its drawing. Once something else has
// come to the front, each frame is drawn until it has settled.
void LongestFrames(benchmark::State& state) {
  std::map<std::string, double> longest;
  std::string front;
  int framesInFront = 0;
  double began = CpuMilliseconds();
  const auto watch = [&](double seconds) {
    const double worked = CpuMilliseconds() - began;
    ++framesInFront;
    if (const std::string now = WhatIsInFront(); std::exchange(front, now) != now) framesInFront = 0;
    longest[front] = std::max(longest[front], worked);
    if (framesInFront < kFramesBetweenPictures || framesInFront % kFramesBetweenPictures == 0) {
      began = CpuMilliseconds();
      benchmark::DoNotOptimize(&engine::Renderer::DrawFrame());
      longest[front + "_drawn"] = std::max(longest[front + "_drawn"], CpuMilliseconds() - began);
    }
    Keen::Act(seconds);
    began = CpuMilliseconds();
    return true;
  };

  const auto folder = std::filesystem::temp_directory_path() / ("mine-frames-" + std::to_string(getpid()));
  for ([[maybe_unused]] auto hours : state) {
    Session session({.data = folder, .seed = 1});
    session.Start();
    began = CpuMilliseconds();
    Play({}, static_cast<double>(state.range(0)) * 3600, watch);
  }
  std::filesystem::remove_all(folder);
  for (const auto& [what, milliseconds] : longest) state.counters[what] = milliseconds;
}

BENCHMARK(LongestFrames)->Arg(2)->Iterations(1)->Unit(benchmark::kSecond);

}  // namespace
}  // namespace app
