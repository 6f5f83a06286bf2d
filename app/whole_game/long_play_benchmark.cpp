// What hours of the keen player leave behind: the memory in use, and a save that has to be written.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "app/keen/keen_player.h"
#include "app/session.h"
#include "engine/draw/renderer.h"
#include "engine/platform/memory_use.h"
#include "game/save/save_manager.h"

namespace app {
namespace {

void InANewGame(benchmark::State& state, void (*play)(benchmark::State&)) {
  const auto folder = std::filesystem::temp_directory_path() / ("mine-long-" + std::to_string(getpid()));
  {
    Session session({.data = folder, .seed = 1});
    session.Start();
    play(state);
  }
  std::filesystem::remove_all(folder);
}

// Often enough to see most of the screens that a player sees.
constexpr int kSecondsBetweenLooks = 5;
constexpr int kSecondsBetweenWeighings = 300;
constexpr int kWeighings = 6;

// In megabytes, the average of the hour's second half, as each stage and screen weighs something else. Drawing is what
// fills the stores of sprites and letters.
template <bool kDrawn>
double PlayAndWeighAnHour() {
  double sum = 0;
  for (int second = kSecondsBetweenLooks; second <= 3600; second += kSecondsBetweenLooks) {
    Keen::Play(kSecondsBetweenLooks);
    if (kDrawn) engine::Renderer::DrawFrame();
    const bool isWeighed = second > 3600 - kWeighings * kSecondsBetweenWeighings;
    if (isWeighed && second % kSecondsBetweenWeighings == 0) sum += static_cast<double>(engine::AllocatedBytes()) / 1e6;
  }
  return sum / kWeighings;
}

template <bool kDrawn>
void MegabytesInHours(benchmark::State& state) {
  for ([[maybe_unused]] auto turn : state) {
    for (int hour = 1; hour <= 20; ++hour) {
      const double megabytes = PlayAndWeighAnHour<kDrawn>();
      if (hour == 1 || hour % 5 == 0) state.counters["hour_" + std::to_string(hour)] = megabytes;
    }
  }
}

// Ten seconds of play lie between two saves, so that each has something to write.
void SaveInTheSecondMine(benchmark::State& state) {
  using Zorv::Save::SaveManager;
  Keen::Play(8 * 3600);
  for ([[maybe_unused]] auto turn : state) {
    state.PauseTiming();
    Keen::Play(10);
    state.ResumeTiming();
    SaveManager::SaveAll();
  }
  state.counters["values"] = static_cast<double>(SaveManager::AllSaveValueInstancesLookup().size());
}

BENCHMARK_CAPTURE(InANewGame, megabytes, &MegabytesInHours<false>)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(InANewGame, megabytes_drawn, &MegabytesInHours<true>)->Iterations(1)->Unit(benchmark::kSecond);
BENCHMARK_CAPTURE(InANewGame, late_save, &SaveInTheSecondMine)->Iterations(100)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace app
