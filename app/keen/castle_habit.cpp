// The keen player takes each key to the castle, and builds what is offered first.
#include "app/keen/habit.h"
#include "game/stages/map/mine_progression_map_manager.h"

namespace app::Keen {
namespace {

bool SpendKeys() {
  const auto maps = Every<Gameplay::Stages::MineProgressionMapManager>();
  if (maps.empty() || FrontScreen()) return false;
  const engine::Object& canvas = maps.front()->Owner().Root();
  if (!canvas.FindBelow("CastleHud")->IsActiveSelf()) {
    return canvas.FindBelow("CastleKey")->IsActiveSelf() && Tap(canvas, "OpenCastle");
  }
  for (const char* button : {"BuildingComplete", "Build", "LeaveCastle"}) {
    if (Tap(canvas, button)) break;
  }
  return true;
}

const Habit spendKeys(Rank::Screen, &SpendKeys);

}  // namespace
}  // namespace app::Keen
