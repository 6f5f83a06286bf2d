/*
 * Holds once a span of time has passed since the latest event, whose time is a save value, so a
 * wait can go on in a later run. A subclass signals the event through the action it gets in
 * InitializeEventMonitoring. That stores the time, replaces the running timer and reports, and the
 * end of the timer checks the clock again. Before any event a default answers.
 */
#include "game/framework/conditions/criteria/criterion_time_since_event.h"

#include "engine/time/time.h"
#include "game/framework/time/time_callback_handler.h"

namespace Zorv::Conditions {

bool CriterionTimeSinceEvent::IsEnabled() const {
  // The end itself counts, so a span of zero holds at the moment of its event.
  return HasTriggeredEvent() ? engine::Time::LocalNow() >= GetConcludedTime() : defaultIsEnabled;
}

engine::TimeSpan CriterionTimeSinceEvent::TriggerTimeFromEvent() const {
  // Falls back to the authored span when there is no remote one.
  const auto remoteSpan = useRemote ? remoteTriggerTimeFromEvent.Value() : nullptr;
  return remoteSpan ? *remoteSpan : triggerTimeFromEvent;
}

engine::DateTime CriterionTimeSinceEvent::GetConcludedTime() const {
  return HasTriggeredEvent() ? eventTriggerTime->DateTime() + TriggerTimeFromEvent() : engine::DateTime::MinValue();
}

void CriterionTimeSinceEvent::OnInitialize(const engine::Action<>&) {
  // Has to exist before the monitoring starts, since OnTrigger writes to it and a subclass may
  // signal at once.
  eventTriggerTime =
      Save::SaveValue::CreateInstanceVariant<Save::SaveValueDateTime>("CriterionTimeSinceEventTrigger", *this);
  InitializeEventMonitoring({this, &CriterionTimeSinceEvent::OnTrigger});
  // A span that began in an earlier run may end in this one.
  if (HasTriggeredEvent() && !IsEnabled()) WaitFor(GetConcludedTime() - engine::Time::LocalNow());
}

void CriterionTimeSinceEvent::OnTrigger() {
  eventTriggerTime->SetValue(Serialization::SerializableDateTime(engine::Time::LocalNow()));
  // With a span of 10 and events at 0 and 6, the first timer would go off at 10 and start a second
  // wait beside the one that ends at 16.
  Timing::TimeCallbackHandler::CancelCallback(timeFromTimerGuid);
  WaitFor(TriggerTimeFromEvent());
  OnRefreshState();
}

// The time zone or the remote span may have changed during the wait.
void CriterionTimeSinceEvent::OnTimeComplete() {
  // The event may be gone as well, when another save has taken over. Then the default applies and
  // is reported.
  if (IsEnabled() || !HasTriggeredEvent()) return OnRefreshState();
  // If the span grew from 5 to 20 seconds meanwhile, the timer ends at 5 and waits for the
  // remaining 15.
  WaitFor(GetConcludedTime() - engine::Time::LocalNow());
}

void CriterionTimeSinceEvent::WaitFor(engine::TimeSpan span) {
  timeFromTimerGuid = Timing::TimeCallbackHandler::CallbackAfterRealtime(
      static_cast<float>(span.TotalSeconds()), {this, &CriterionTimeSinceEvent::OnTimeComplete});
}

void CriterionTimeSinceEvent::Describe(engine::TypeOf<CriterionTimeSinceEvent>& type) {
  type.Base<Criterion>()
      .Implements<Save::ISaveValueVariant>()
      .Field("useRemote", &CriterionTimeSinceEvent::useRemote)
      .Field("triggerTimeFromEvent", &CriterionTimeSinceEvent::triggerTimeFromEvent)
      .Field("remoteTriggerTimeFromEvent", &CriterionTimeSinceEvent::remoteTriggerTimeFromEvent)
      .Field("saveVariant", &CriterionTimeSinceEvent::saveVariant)
      .Field("defaultIsEnabled", &CriterionTimeSinceEvent::defaultIsEnabled);
}
static const engine::Registered<CriterionTimeSinceEvent> registered;

}  // namespace Zorv::Conditions
