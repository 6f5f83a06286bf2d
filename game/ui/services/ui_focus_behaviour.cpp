#include "game/ui/services/ui_focus_behaviour.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"

namespace Game::UI {

const std::string& UIFocusBehaviour::ScreenId() const {
  return useOverrideScreenId ? screenIdOverride : Owner().Name();
}

void UIFocusBehaviour::Describe(engine::TypeOf<UIFocusBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("useOverrideScreenId", &UIFocusBehaviour::useOverrideScreenId)
      .Field("screenIdOverride", &UIFocusBehaviour::screenIdOverride);
}
static const engine::Registered<UIFocusBehaviour> registered;

}  // namespace Game::UI
