// The checklist's page in the list of tasks.
#pragma once

#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "engine/scene/scene_event.h"

namespace Zorv::UI {
class UiScreen;
}

namespace Gameplay::Events::ChecklistEvent {

// It is on while the page is open, and only then. It closes its screen when the week ends.
class ChecklistEventScreen : public engine::Component {
 public:
  static inline engine::StaticEvent<> OnScreenOpened;
  static inline engine::StaticEvent<> OnScreenClosed;

  static void Describe(engine::TypeOf<ChecklistEventScreen>& type);

 private:
  void WhenCreated() override;
  void WhenEnabled() override;
  void WhenDisabled() override { OnScreenClosed().Raise(); }
  void RequestCloseScreen() const;

  engine::Ref<Zorv::UI::UiScreen> screen;
  engine::SceneEvent<> onOpened;
};

}  // namespace Gameplay::Events::ChecklistEvent
