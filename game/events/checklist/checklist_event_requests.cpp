/*
 * Lets a button or another room ask for a checklist popup or the page through static events, so
 * asker and shower hold no reference to each other. RequestOpen raises the event with the
 * component's own field, and the popup listener answers by raising its scene event. Describe ties
 * the names used in scene data to the fields and operations, and the static registrations make the
 * types known.
 */
#include "game/events/checklist/checklist_event_requests.h"

#include "engine/types/describe.h"

namespace Gameplay::Events::ChecklistEvent {

void ChecklistEventPopupRequestOpenBehaviour::Describe(engine::TypeOf<ChecklistEventPopupRequestOpenBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("popupType", &ChecklistEventPopupRequestOpenBehaviour::popupType)
      .Operation("RequestOpen", &ChecklistEventPopupRequestOpenBehaviour::RequestOpen);
}
static const engine::Registered<ChecklistEventPopupRequestOpenBehaviour> popupRequest;

void ChecklistEventPopupRequestOpenListener::WhenCreated() {
  ChecklistEventPopupRequestOpenBehaviour::OnRequestOpenPopup() += {this, [this](ChecklistEventPopupType requested) {
                                                                      // Each listener hears each request, so the type
                                                                      // decides: of two set to Info and Offer, a request
                                                                      // for Offer raises only the second.
                                                                      if (requested == popupType) onRequestOpen.Raise();
                                                                    }};
}

void ChecklistEventPopupRequestOpenListener::Describe(engine::TypeOf<ChecklistEventPopupRequestOpenListener>& type) {
  type.Base<engine::Component>()
      .Field("popupType", &ChecklistEventPopupRequestOpenListener::popupType)
      .Field("onRequestOpen", &ChecklistEventPopupRequestOpenListener::onRequestOpen);
}
static const engine::Registered<ChecklistEventPopupRequestOpenListener> popupListener;

void ChecklistEventRequestScreenOpenBehaviour::Describe(
    engine::TypeOf<ChecklistEventRequestScreenOpenBehaviour>& type) {
  type.Base<engine::Component>()
      .Field("openSource", &ChecklistEventRequestScreenOpenBehaviour::openSource)
      .Operation("RequestOpen", &ChecklistEventRequestScreenOpenBehaviour::RequestOpen);
}
static const engine::Registered<ChecklistEventRequestScreenOpenBehaviour> screenRequest;

}  // namespace Gameplay::Events::ChecklistEvent
