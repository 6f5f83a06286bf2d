/*
 * Registers the progress display, with its fill image as a field and SetFill as an operation that
 * can be called by name.
 */
#include "game/ui/widgets/progress_display.h"

#include "engine/types/describe.h"

namespace Game::UI {

void ProgressDisplay::Describe(engine::TypeOf<ProgressDisplay>& type) {
  type.Base<engine::Component>()
      .Field("fillObject", &ProgressDisplay::fillObject)
      .Operation("SetFill", &ProgressDisplay::SetFill);
}
static const engine::Registered<ProgressDisplay> progressDisplay;

}  // namespace Game::UI
