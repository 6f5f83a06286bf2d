/*
 * Lists the opacity and the two input switches as fields under the names a scene uses, and their
 * setters as named operations, then registers the type.
 */
#include "engine/ui/canvas_group.h"

#include "engine/types/describe.h"

namespace engine {

void CanvasGroup::Describe(TypeOf<CanvasGroup>& type) {
  type.Base<UiComponent>()
      .Field("opacity", &CanvasGroup::opacity)
      .Field("interactable", &CanvasGroup::interactable)
      .Field("blocksInput", &CanvasGroup::blocksInput)
      .Operation("SetOpacity", &CanvasGroup::SetOpacity)
      .Operation("SetInteractable", &CanvasGroup::SetInteractable)
      .Operation("SetBlocksInput", &CanvasGroup::SetBlocksInput);
}
static const Registered<CanvasGroup> registered;

}  // namespace engine
