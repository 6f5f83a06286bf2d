/*
 * Projects the position of each direct child into the camera's viewport and returns those that
 * fall inside it, in the order of the children. A child counts by its position alone, so one that
 * is partly in view can be left out.
 */
#include "game/ui/parts/placing/visible_child_finder.h"

#include "engine/base/log.h"
#include "engine/draw/camera.h"
#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {

std::vector<engine::Object*> VisibleChildFinder::GetVisibleChildren() const {
  if (!targetCamera) {
    // The result is empty as well when no child is in view, so the warning is what tells the two
    // cases apart.
    engine::Log::Warning("[VisibleChildFinder] No camera assigned.", this);
    return {};
  }
  std::vector<engine::Object*> visible;
  for (engine::Object* child : (parent ? *parent : Owner()).Children()) {
    const engine::Vec3 seen = targetCamera->WorldToViewportPoint(child->Position());
    // The view spans 0 to 1 on both axes, edges included. A point behind the camera can project
    // into the same range, so z, the distance in front of the camera, must be positive.
    if (seen.x >= 0 && seen.x <= 1 && seen.y >= 0 && seen.y <= 1 && seen.z > 0) visible.push_back(child);
  }
  return visible;
}

void VisibleChildFinder::Describe(engine::TypeOf<VisibleChildFinder>& type) {
  type.Base<engine::Component>()
      .Field("parent", &VisibleChildFinder::parent)
      .Field("targetCamera", &VisibleChildFinder::targetCamera);
}
static const engine::Registered<VisibleChildFinder> registered;

}  // namespace Game::UI
