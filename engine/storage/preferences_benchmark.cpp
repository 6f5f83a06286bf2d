// What it costs to flush a thousand changed values, and to read them at the start.
#include <benchmark/benchmark.h>
#include <unistd.h>

#include "engine/storage/files.h"
#include "engine/storage/folders.h"
#include "engine/storage/preferences.h"

namespace engine {
namespace {

// The process number keeps two runs at the same time out of each other's folder.
Files::Path Root() { return std::filesystem::temp_directory_path() / ("mine-preferences-" + std::to_string(getpid())); }

// The round is part of each text, because setting an equal value is no change and would leave the
// flush nothing to write. No turn is open, so Flush writes at once.
void SaveAThousandValues(int round) {
  const std::string text = R"({"level":12,"coins":)" + std::to_string(round) + R"(.0,"name":"Copper seam"})";
  for (int i = 0; i < 1000; ++i) Preferences::SetString("SavedValue" + std::to_string(i), text);
  Preferences::Flush();
}

void FlushAThousandPreferences(benchmark::State& timer) {
  Folders::Open(Root());
  int round = 0;
  for (auto _ : timer) SaveAThousandValues(++round);
  DropStatics();
  Files::DeleteTree(Root());
}
BENCHMARK(FlushAThousandPreferences)->Unit(benchmark::kMillisecond);

void ReadAThousandPreferences(benchmark::State& timer) {
  Folders::Open(Root());
  SaveAThousandValues(0);
  for (auto _ : timer) {
    DropStatics();
    Folders::Open(Root());
    // The first use of the store after the drop reads all thousand rows, though only one is asked
    // for.
    benchmark::DoNotOptimize(Preferences::GetString("SavedValue0"));
  }
  DropStatics();
  Files::DeleteTree(Root());
}
BENCHMARK(ReadAThousandPreferences)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace engine
