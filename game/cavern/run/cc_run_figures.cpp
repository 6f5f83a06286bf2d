// What a run of the game tells of the cavern in its last line: how often the player dug, how many rocks broke, and a
// number that stands for the week's cave.
#include <cstdint>

#include "engine/json/json.h"
#include "engine/loop/hooks.h"
#include "engine/platform/run_figures.h"
#include "game/cavern/cave/cc_destructable_rock.h"
#include "game/cavern/cave/cc_level_generator.h"
#include "game/cavern/run/cc_gameplay_manager.h"

namespace Events::CrystalCavern {
namespace {

struct RunFigures {
  int runs = 0;
  int rocks = 0;
  std::uint32_t cave = 0;
};
constinit engine::Static<RunFigures> dug;

// Everybody who digs in one week prints the same.
std::uint32_t NumberOf(const CCLevelGenerator& cave) {
  std::uint32_t hash = 2166136261;
  for (int x = 0; x < static_cast<int>(cave.MapExtents().x); ++x) {
    for (int y = 0; y < static_cast<int>(cave.MapExtents().y); ++y) {
      hash = (hash ^ static_cast<std::uint32_t>(cave.GetRockLevel(x, y))) * 16777619;
    }
  }
  return hash;
}

const engine::StartupHook hook([] {
  CCLevelGenerator::OnInitialised() += [] { dug->cave = NumberOf(*CCLevelGenerator::Instance()); };
  CCGameplayManager::GameplayEnterAction() += [] { ++dug->runs; };
  CCDestructable::OnObjectDestroyed() +=
      [](const CCDestructable& gone) { dug->rocks += dynamic_cast<const CCDestructableRock*>(&gone) != nullptr; };
  engine::RunFigures::Collecting() += [](engine::Json& figures) {
    if (dug->runs == 0) return;
    figures.Set("runs", dug->runs);
    figures.Set("rocks", dug->rocks);
    figures.Set("cave", static_cast<std::int64_t>(dug->cave));
  };
});

}  // namespace
}  // namespace Events::CrystalCavern
