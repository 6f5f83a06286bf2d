/*
 * Closes the checklist page when its event is about to reset or concludes, and opens it for
 * whoever raises a screen request. ChecklistEventScreen sits on the page and tells of opening and
 * closing as it is switched on and off. The listener sits by the entry instead, where it can hear
 * a request before the page exists, and turns it into a scene event and a navigation event for
 * analytics.
 */
#include "game/events/checklist/checklist_event_screen.h"

#include "engine/scene/object.h"
#include "engine/types/describe.h"
#include "game/analytics/events/navigation_events.h"
#include "game/events/checklist/checklist_event_manager.h"
#include "game/events/checklist/checklist_event_requests.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/ui/screens/ui_screen.h"

namespace Gameplay::Events::ChecklistEvent {

using Zorv::LimitedTimeEvents::EventState;
using Zorv::LimitedTimeEvents::EventStateChangeInfo;
using Zorv::LimitedTimeEvents::EventStateTransition;

void ChecklistEventScreen::WhenCreated() {
  ChecklistEventManager::OnPreEventReset() += {this, &ChecklistEventScreen::RequestCloseScreen};
  MiniEventManager::EventStateChangeAction() +=
      {this, [this](const EventStateChangeInfo& change) {
         // Both ends of the change must match, so reaching Concluded from a state other than
         // Active closes nothing.
         const EventStateTransition end{EventState::Active, EventState::Concluded};
         if (change.EventStateTransition == end) RequestCloseScreen();
       }};
}

void ChecklistEventScreen::WhenEnabled() {
  onOpened.Raise();
  OnScreenOpened().Raise();
}

void ChecklistEventScreen::RequestCloseScreen() const {
  // The handlers are attached on creation, so the call can come while the page is off and there is
  // nothing to hide.
  if (Owner().IsActiveInHierarchy()) screen->HideEventFriendly();
}

void ChecklistEventScreen::Describe(engine::TypeOf<ChecklistEventScreen>& type) {
  type.Base<engine::Component>()
      .Field("screen", &ChecklistEventScreen::screen)
      .Field("onOpened", &ChecklistEventScreen::onOpened);
}
static const engine::Registered<ChecklistEventScreen> screenComponent;

namespace {

// Beside the page's entry, which is there before the page is: opens it for whoever asks.
class ChecklistEventRequestScreenOpenListener : public engine::Component {
  using Self = ChecklistEventRequestScreenOpenListener;

 public:
  static void Describe(engine::TypeOf<Self>& type) {
    type.Base<engine::Component>().Field("onRequestOpen", &Self::onRequestOpen);
  }

 private:
  void WhenCreated() override {
    ChecklistEventRequestScreenOpenBehaviour::OnRequestScreenOpen() += {this, &Self::RequestOpenScreen};
  }
  void RequestOpenScreen(const std::string& source) const {
    // Leaving early also keeps analytics from counting a visit to a page that wasn't opened;
    // otherwise the source "main" is sent as "checklist_task_screen_main".
    if (!Owner().IsActiveInHierarchy()) return;
    onRequestOpen.Raise();
    AnalyticsHelper::SendUiNavigateEvent("checklist_task_screen_" + source);
  }

  engine::SceneEvent<> onRequestOpen;
};
const engine::Registered<ChecklistEventRequestScreenOpenListener> openListener;

}  // namespace
}  // namespace Gameplay::Events::ChecklistEvent
