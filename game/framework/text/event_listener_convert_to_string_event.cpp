/*
 * Writes a number or a point as text and raises it at once on one event shared by all the
 * overloads, so that a listener for text can follow an event that carries a value. Nothing is
 * stored in between.
 */
#include "game/framework/text/event_listener_convert_to_string_event.h"

#include "engine/text/format.h"
#include "engine/types/describe.h"

namespace Zorv::Helper {

void EventListenerConvertToStringEvent::OnReceiveValue(int value) { receivedValueEvent.Raise(std::to_string(value)); }

// Follows the current culture: under de-DE 0.1f is passed on as "0,1".
void EventListenerConvertToStringEvent::OnReceiveValue(float value) {
  receivedValueEvent.Raise(engine::FormatNumber(value));
}

void EventListenerConvertToStringEvent::OnReceiveValue(double value) {
  receivedValueEvent.Raise(engine::FormatNumber(value));
}

// Invariant, because a decimal comma would run into the commas between the coordinates, as in
// "(1,00, 2,50, 0,00)".
void EventListenerConvertToStringEvent::OnReceiveValue(engine::Vec3 value) {
  receivedValueEvent.Raise(engine::FormatInvariant("({0:F2}, {1:F2}, {2:F2})", value.x, value.y, value.z));
}

void EventListenerConvertToStringEvent::Describe(engine::TypeOf<EventListenerConvertToStringEvent>& type) {
  using Self = EventListenerConvertToStringEvent;
  // The lambdas pick the overload, since a bare pointer to OnReceiveValue would be ambiguous. The
  // operations share one name and differ only in the type they take.
  type.Base<engine::Component>()
      .Field("receivedValueEvent", &Self::receivedValueEvent)
      .Operation("OnReceiveValue", [](Self& self, int value) { self.OnReceiveValue(value); })
      .Operation("OnReceiveValue", [](Self& self, float value) { self.OnReceiveValue(value); })
      .Operation("OnReceiveValue", [](Self& self, double value) { self.OnReceiveValue(value); })
      .Operation("OnReceiveValue", [](Self& self, engine::Vec3 value) { self.OnReceiveValue(value); });
}
static const engine::Registered<EventListenerConvertToStringEvent> registered;

}  // namespace Zorv::Helper
