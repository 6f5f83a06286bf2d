// What a change costs on the largest layout that a stage needs: it is to be looked at in less than 10 ms.
#include <benchmark/benchmark.h>

#include "engine/draw/renderer.h"
#include "engine/draw/texture.h"
#include "engine/input/input_feed.h"
#include "engine/loop/loop.h"
#include "engine/scene/scenes.h"
#include "engine/time/clock.h"
#include "game/leveleditor/grid/level_editor_grid_manager.h"
#include "game/leveleditor/placeables/level_editor_placeable_object_manager.h"
#include "game/leveleditor/validation/level_editor_validation_manager.h"

namespace LevelEditor {
namespace {

constexpr int kColumns = 28;
constexpr int kRows = 42;

void Block(int x, int y) {
  LevelEditorGridManager::Instance().RegisterStateFlag({x, y}, LevelEditorGridState::Blocked);
}

void RunFrame() {
  engine::Clock::Pass(1.0 / 60);
  engine::Loop::RunFrame();
}

// Four rows of three stations in the mine, and below them the counters, with walls round it all and between the rows.
void DrawLargestLayout() {
  engine::InputFeed::Resize(1280, 800);
  engine::Scenes::Load("LevelEditor");
  RunFrame();
  for (int x = 0; x < kColumns; ++x) {
    Block(x, 0);
    Block(x, kRows - 1);
    for (int y = 16; x % 9 > 1 && y < kRows; y += 7) Block(x, y);
  }
  for (int y = 0; y < kRows; ++y) {
    Block(0, y);
    Block(kColumns - 1, y);
  }
  const auto put = [](std::string_view type, int x, int y) {
    LevelEditorPlaceableObjectManager::Instance().CreateObjectAtCoordinate(type, {x, y});
  };
  for (int station = 0; station < 12; ++station) put("Station", 4 + station % 3 * 9, 13 + station / 3 * 7);
  for (int counter = 0; counter < 10; ++counter) put("Counter", 4 + counter * 2, 8);
  for (int miner = 0; miner < 20; ++miner) put("StaffSpawn", 3 + miner, 10);
  put("CustomerSpawn", 14, 2);
}

void ChangeOfTheLargestLayout(benchmark::State& state) {
  DrawLargestLayout();
  LevelEditorPlaceable* miner = LevelEditorPlaceableObjectManager::Instance().GetObjectAtCoordinate({3, 10});
  int column = 3;
  for ([[maybe_unused]] auto change : state) {
    miner->Move({column = 5 - column, 11});
    benchmark::DoNotOptimize(LevelEditorValidationManager::Instance().ValidationState());
  }
  engine::DropStatics();
}
BENCHMARK(ChangeOfTheLargestLayout)->Unit(benchmark::kMillisecond);

void LargestLayoutDrawn(benchmark::State& state) {
  DrawLargestLayout();
  for ([[maybe_unused]] auto frame : state) {
    RunFrame();
    benchmark::DoNotOptimize(engine::Renderer::DrawFrame().Data().data());
  }
  engine::DropStatics();
}
BENCHMARK(LargestLayoutDrawn)->Unit(benchmark::kMillisecond);

}  // namespace
}  // namespace LevelEditor
