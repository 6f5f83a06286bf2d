/*
 * Keeps a reference to the object where progress is shown and announces it on every call of the
 * setter, even for the same object. The reference passed in must not be empty, since it is
 * dereferenced at once.
 */
#include "game/floor/staff/staff_visual_handler.h"

#include "engine/types/describe.h"

namespace Gameplay::Staff {

void StaffVisualHandler::SetProgressDisplayAnchor(engine::Ref<engine::Object> anchor) {
  progressDisplayAnchor = std::move(anchor);
  onProgressAnchorUpdated(*progressDisplayAnchor);
}

void StaffVisualHandler::Describe(engine::TypeOf<StaffVisualHandler>& type) {
  type.Base<engine::Component>()
      .Field("progressDisplayAnchor", &StaffVisualHandler::progressDisplayAnchor)
      .Operation("SetProgressDisplayAnchor", &StaffVisualHandler::SetProgressDisplayAnchor);
}
static const engine::Registered<StaffVisualHandler> registered;

}  // namespace Gameplay::Staff
