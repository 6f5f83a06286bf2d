/*
 * On starting, asks for the rock at its position to be cleared, then moves its object onto the
 * corner of the grid cell.
 */
#include "game/cavern/cave/cc_replace_nearest_rock.h"

#include "engine/navigation/navigation_obstacle.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/cavern/cave/cc_level_generator.h"

namespace Events::CrystalCavern {

using namespace engine;

void CCReplaceNearestRock::WhenStarted() {
  OnRegisterClearNearest().Raise(Owner().Position());
  // Outside a cave there is no grid, and the object stays where it was.
  if (const CCLevelGenerator* generator = CCLevelGenerator::Instance()) {
    Owner().SetPosition(generator->SnapToGrid(Owner().Position()));
  }
  // Comes last, so that the obstacles take their place at the snapped position.
  for (NavigationObstacle* obstacle : Owner().AllBelow<NavigationObstacle>()) obstacle->TakePlace();
}

void CCReplaceNearestRock::Describe(TypeOf<CCReplaceNearestRock>& type) { type.Base<Component>(); }
static const Registered<CCReplaceNearestRock> registered;

}  // namespace Events::CrystalCavern
