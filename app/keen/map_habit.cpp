// The keen player takes what the map offers, and goes on to the next stage.
#include "app/keen/habit.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace app::Keen {
namespace {

using Gameplay::Stages::MineProgressionMapManager;

bool CrossTheMap() {
  const auto maps = Every<MineProgressionMapManager>();
  if (maps.empty()) return false;
  const engine::Object& canvas = maps.front()->Owner().Root();
  for (const char* button : {"TakeRewards", "OpenNextMine", "RevealRewards", "Descend", "CompleteMine", "EnterStage"}) {
    if (Tap(canvas, button)) break;
  }
  return true;
}

const Habit crossTheMap(Rank::Onward, &CrossTheMap);

}  // namespace
}  // namespace app::Keen
