/*
 * Holds a condition true once a set span has passed since a saved event, by comparing the local
 * clock with the event's moment plus the span. OnInitialize binds the saved moment before it
 * starts to listen. The trigger stores the current time, and a callback then waits for the rest of
 * the span. When that callback comes, the clock is read again, and the condition is refreshed only
 * if the span is over.
 */
#include "game/data/conditions/criterion_time_since_event.h"

#include "engine/time/time.h"
#include "game/framework/lifecycle/reset_game_handler.h"
#include "game/framework/time/time_callback_handler.h"
#include "game/save/saved.h"
#include "game/save/timers/saved_end.h"

namespace Zorv::Conditions {

constexpr std::string_view kBaseSaveKey = "CriterionTimeSinceEventTrigger";

bool CriterionTimeSinceEvent::IsEnabled() const {
  return HasTriggeredEvent() ? engine::Time::LocalNow() >= GetConcludedTime() : defaultIsEnabled;
}

engine::TimeSpan CriterionTimeSinceEvent::TriggerTimeFromEvent() const {
  // A remote span counts only if useRemote is set and there is a value; a null falls back to the
  // span in the criterion's own data.
  const auto remoteSpan = useRemote ? remoteTriggerTimeFromEvent.Value() : nullptr;
  return remoteSpan ? *remoteSpan : triggerTimeFromEvent;
}

engine::DateTime CriterionTimeSinceEvent::GetConcludedTime() const {
  if (!HasTriggeredEvent()) return engine::DateTime::MinValue();
  const engine::TimeSpan span = TriggerTimeFromEvent();
  // With a start at 10:00 and a span of 2 hours this is 12:00, and IsEnabled holds from that very
  // moment on.
  return Timing::SavedStart(*eventTriggerTime, engine::Time::LocalNow(), span) + span;
}

void CriterionTimeSinceEvent::OnInitialize(const engine::Action<>&) {
  // Has to come before the monitoring, as OnTrigger writes through this pointer.
  eventTriggerTime = Save::SaveValue::CreateInstanceVariant<Save::SaveValueDateTime>(kBaseSaveKey, *this);
  InitializeEventMonitoring({this, &CriterionTimeSinceEvent::OnTrigger});
  // A span may have begun in an earlier run, or in a save state that a reset brings.
  Lifecycle::ResetGameHandler::ResetGameProcessCompleteAction() += {this, &CriterionTimeSinceEvent::OnGameReset};
  if (IsSpanRunning()) WaitForRestOfSpan();
}

void CriterionTimeSinceEvent::OnTrigger() {
  // Saved before the wait, which works out the rest from it. A repeated event overwrites the
  // moment and so starts the span anew.
  eventTriggerTime->SetValue(Serialization::SerializableDateTime(engine::Time::LocalNow()));
  WaitForRestOfSpan();
  OnRefreshState();
}

void CriterionTimeSinceEvent::OnGameReset() {
  if (IsSpanRunning()) WaitForRestOfSpan();
}

// The time zone or the remote span may have changed during the wait.
void CriterionTimeSinceEvent::OnTimeComplete() {
  if (IsSpanRunning()) return WaitForRestOfSpan();
  OnRefreshState();
}

void CriterionTimeSinceEvent::WaitForRestOfSpan() {
  // Drops the earlier wait, so that a repeated event or a reset doesn't leave a second callback
  // pending.
  Timing::TimeCallbackHandler::CancelCallback(timeFromTimerGuid);
  const engine::TimeSpan rest = GetConcludedTime() - engine::Time::LocalNow();
  timeFromTimerGuid = Timing::TimeCallbackHandler::CallbackAfterRealtime(
      static_cast<float>(rest.TotalSeconds()), {this, &CriterionTimeSinceEvent::OnTimeComplete});
}

void CriterionTimeSinceEvent::Describe(engine::TypeOf<CriterionTimeSinceEvent>& type) {
  type.Base<Criterion>()
      .Implements<Save::ISaveValueVariant>()
      .Field("useRemote", &CriterionTimeSinceEvent::useRemote)
      .Field("triggerTimeFromEvent", &CriterionTimeSinceEvent::triggerTimeFromEvent)
      .Field("remoteTriggerTimeFromEvent", &CriterionTimeSinceEvent::remoteTriggerTimeFromEvent)
      .Field("saveVariant", &CriterionTimeSinceEvent::saveVariant)
      .Field("defaultIsEnabled", &CriterionTimeSinceEvent::defaultIsEnabled)
      .Field("eventTriggerTime", &CriterionTimeSinceEvent::eventTriggerTime,
             Save::ManagedSaveValueAttribute(kBaseSaveKey, false, /*blockAutoInitialization=*/true));
}
static const engine::Registered<CriterionTimeSinceEvent> registered;

}  // namespace Zorv::Conditions
