// Reading and indexing every table, as the game does at its start. It must stay under 50 ms.
#include <benchmark/benchmark.h>

#include "game/data/store/data_accessor.h"

namespace Zorv::Data {
namespace {

void LoadEveryTable(benchmark::State& state) {
  for ([[maybe_unused]] auto run : state) {
    DataAccessor::InitializeData();
    state.counters["tables"] = static_cast<double>(DataAccessor::GetAllDataAssets().size());
    engine::DropStatics();
  }
}
BENCHMARK(LoadEveryTable)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace Zorv::Data
