/*
 * Follows the mini event schedule and keeps the start and end of the last checklist event in the
 * save. Each refresh goes through OnSetEventState, which announces whether the event is on,
 * compares the schedule with the saved dates, clears the old event's data if a newer one has
 * begun, and then saves the new dates. The week index is worked out from the saved start, so it
 * stays available between events. Notification requests are passed on to those who schedule them.
 */
#include "game/events/checklist/checklist_event_manager.h"

#include "engine/base/static.h"
#include "engine/loop/hooks.h"
#include "game/device/notifications/local_notification_manager.h"
#include "game/events/schedule/event_status_info.h"
#include "game/events/schedule/mini_event_manager.h"
#include "game/framework/conditions/condition_id_constants.h"
#include "game/framework/conditions/condition_manager.h"
#include "game/save/saved.h"

namespace Gameplay::Events::ChecklistEvent {

using engine::DateTime;
using Zorv::Conditions::ConditionManager;
using Zorv::LimitedTimeEvents::EventState;
using Zorv::LocalNotifications::LocalNotificationManager;
using Zorv::Save::SaveValueDateTime;
using Zorv::Save::StaticSaved;
using Zorv::Serialization::SerializableDateTime;

// Of the last event that was seen.
static StaticSaved<ChecklistEventManager, SaveValueDateTime> saveEventStart("Checklist Event Start");
static StaticSaved<ChecklistEventManager, SaveValueDateTime> saveEventEnd("Checklist Event End");

// Set by a reset and not set back, so it holds for the rest of the run.
static constinit engine::Static<bool> flagForReset;

// Compares with the saved end, not the saved start: moving the start of a running event within its
// old span does not count as a new event. With nothing saved, the first event is not newer, and no
// reset takes place.
static bool IsNewer(DateTime start) { return saveEventEnd->IsPopulated() && start > saveEventEnd->DateTime(); }

void ChecklistEventManager::Initialise() {
  MiniEventManager::RefreshedAction() += &ChecklistEventManager::OnSetEventState;
  LocalNotificationManager::SuggestedNotificationScheduleTimeAction() += &ChecklistEventManager::ScheduleNotifications;
  LocalNotificationManager::SuggestedNotificationCancelTimeAction() += &ChecklistEventManager::ClearNotifications;
  // Covers the schedule that may be ready before any refresh is raised.
  MiniEventManager::WhenReady(&ChecklistEventManager::OnSetEventState);
}
static const engine::StartupHook hook(&ChecklistEventManager::Initialise);

bool ChecklistEventManager::IsEventRunning() { return MiniEventManager::IsEventActive(ChecklistEventId); }

bool ChecklistEventManager::IsOpenToPlayer() {
  return IsEventRunning() &&
         ConditionManager::IsConditionEnabled(Zorv::Conditions::ConditionIdConstants::ChecklistUnlocked);
}

// IsNewer is true from the moment that the schedule shows the next event until OnSetEventState
// saves its dates.
bool ChecklistEventManager::HasItsOwnTables() {
  const auto status = MiniEventManager::GetEventStatusInfo();
  return IsEventRunning() && status->EventState() == EventState::Active && !IsNewer(status->StartDate());
}

bool ChecklistEventManager::FlagForReset() { return *flagForReset; }

int ChecklistEventManager::WeekIndex() {
  return saveEventStart->IsPopulated() ? GetWeekIndex(saveEventStart->DateTime()) : 0;
}

DateTime ChecklistEventManager::EventStart() { return saveEventStart->DateTime(); }

// Whole weeks since the reference date: 6 days give 0, 7 give 1 and 20 give 2.
int ChecklistEventManager::GetWeekIndex(DateTime from) {
  return static_cast<int>((from - InitialDateTimeReference()).TotalDays()) / 7;
}

// Whether the event is on is announced first, even when the checks below end the method early.
void ChecklistEventManager::OnSetEventState() {
  OnSetChecklistEventActive().Raise(IsEventRunning());
  if (MiniEventManager::LastRefreshedEventState() == EventState::Disabled) return;
  const auto status = MiniEventManager::GetEventStatusInfo();
  const DateTime start = status->StartDate();
  const DateTime end = status->EndDate();
  // Dates that make no event would let the running one begin anew once they are mended.
  if (start >= end) return;
  // A schedule that is outdated against the saved start must not overwrite the saved dates.
  if (saveEventStart->IsPopulated() && status->IsOutdated(saveEventStart->DateTime())) return;
  // Has to come before the dates are saved, because IsNewer compares with the old end.
  if (IsNewer(start)) ResetEventData();
  saveEventStart->SetValue(SerializableDateTime(start));
  saveEventEnd->SetValue(SerializableDateTime(end));
  // Raised last, as WeekIndex reads the start that was just saved.
  OnSetWeekIndex().Raise(WeekIndex());
}

// The first event is raised while the old data are still there, for whoever has to read them once
// more. The second comes after the clearing, and empties the wallets among other things.
void ChecklistEventManager::ResetEventData() {
  OnPreEventReset().Raise();
  *flagForReset = true;
  MiniEventManager::ClearSpecificEventSavedValues();
  OnEventDataReset().Raise();
}

// Where the event is not open to the player, nothing is raised and so no reminder is set.
void ChecklistEventManager::ScheduleNotifications() {
  if (IsOpenToPlayer()) OnCompileEventNotifications().Raise(MiniEventManager::GetEventActiveRemainingTime());
}

void ChecklistEventManager::ClearNotifications() { OnClearNotifications().Raise(); }

}  // namespace Gameplay::Events::ChecklistEvent
